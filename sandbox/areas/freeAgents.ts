import { CODES } from '../../src/core/AppConstants';
import type { JoinFreeAgentsView } from '../../src/screens/league/joinFreeAgents/actions';
import type { FreeAgentRow, FreeAgentsViewModel } from '../../src/screens/league/records';
import { db, freeAgentItem, freeAgentsOf, nameOf, sportOf } from '../db';
import type { FreeAgent, League } from '../db/records';
import { ApiError, type Context, post, refuse } from '../router';
import { screenView } from '../screenView';
import { createPaymentUrl } from './payments';
import { checkStudentId } from './studentIds';
import { signUpForm } from './teamSignUp';
import { checkJoinAsFreeAgent } from './wizard';

/** Members without a team, who offer to play in a league. */

const networkIdOf = (league: League) => sportOf(league).networkId;
const divisionsOf = ({ id }: League) => db.divisions.where(({ leagueId }) => leagueId === id);

export function freeAgentsView(context: Context, league: League): FreeAgentsViewModel {
  const settled = freeAgentsOf(league.id);
  const agentRow = (agent: FreeAgent): FreeAgentRow => {
    const { id, memberId, hasPaid, requiresPayment, divisionIds } = agent;
    const member = db.members.get(memberId);
    return {
      id,
      memberId,
      memberName: nameOf(member),
      memberPhoto: member.photo,
      paid: requiresPayment ? settled.includes(agent) : hasPaid,
      isInAllDivision: divisionIds.length === 0,
      name: divisionIds.map(divisionId => db.divisions.get(divisionId).name).join(', '),
    };
  };
  const hasFee = league.freeAgentFeeAmount > 0;
  return {
    leagueId: league.id,
    // Includes members who still have to pay.
    freeAgents: db.freeAgents.where(({ leagueId }) => leagueId === league.id).map(agentRow),
    leagueNeedPay: hasFee,
    canShowWillingPlay: league.isDivisionLevel,
    isSportAdmin: context.isStaff(networkIdOf(league)),
    isCanJoinAsFreeAgent: checkJoinAsFreeAgent(context.requireMember(), league).returnValue,
    freeAgentPolicy: FREE_AGENT_POLICY,
    showRequirePaymentAlert: hasFee,
    freeagentFeeAmount: league.freeAgentFeeAmount,
  };
}

const FREE_AGENT_POLICY = '<p>Captains call <b>free agents</b> when they need a player. Answer within a day.</p>';

function joinLeague(context: Context) {
  const { input, requireMember } = context;
  const member = requireMember();
  const league = db.leagues.get(input.leagueId);
  const verdict = checkJoinAsFreeAgent(member, league);
  if (!verdict.returnValue) throw new ApiError(verdict.code ?? 1, verdict.message ?? '');
  if (!input.acceptTerms) throw new ApiError(CODES.REQUIRE_ACCEPT_TERM, 'Please accept the waiver.');
  if (signUpForm(member, league).sid.show) checkStudentId(member, networkIdOf(league), input.sid);
  const divisionIds = divisionsOf(league).map(({ id }) => id);
  const wished = divisionIds.filter(id => input.selectDivisions?.includes(id));
  if (league.isDivisionLevel && wished.length === 0) throw new ApiError(1, 'Please choose a division.');

  const fee = league.freeAgentFeeAmount;
  const listing = {
    divisionIds: wished.length === divisionIds.length ? [] : wished,
    hasPaid: false,
    requiresPayment: fee > 0,
  };
  // A member who hasn't paid yet can send the form again. It replaces the unpaid listing.
  const [unpaid] = db.freeAgents.where(one => one.leagueId === league.id && one.memberId === member.id);
  const agent = unpaid
    ? Object.assign(unpaid, listing)
    : db.freeAgents.add({
        id: db.freeAgents.nextNumber(),
        leagueId: league.id,
        memberId: member.id,
        ...listing,
      });
  if (fee === 0) return;
  const address = createPaymentUrl(context, freeAgentItem(agent), `Free agent in ${league.name}`, fee);
  return refuse(CODES.REQUIRE_PAYMENT, 'A fee is due.', address);
}

export const freeAgents = [
  post('/v3/views/mobile/leagues/joinfreeagents', context => {
    const league = db.leagues.get(context.input.entityId);
    const { waiver, showEmail, sid, phone } = signUpForm(context.requireMember(), league);
    const { extraInfo: sidExtraInfo, ...idField } = sid;
    return screenView<JoinFreeAgentsView>(context, {
      joinFreeAgentsVm: {
        freeAgentPolicy: FREE_AGENT_POLICY,
        waiver,
        isLeagueLevel: !league.isDivisionLevel,
        leagueName: league.name,
        willingPlayIn: divisionsOf(league).map(({ id, name }) => ({ id, name })),
        showEmail,
        sid: { ...idField, sidExtraInfo },
        phone,
        schoolId: networkIdOf(league),
      },
    });
  }),
  post('/v3/leagues/joinfreeagents', joinLeague),

  post('/v3/leagues/deletefreeagent', context => {
    const { leagueId, freeAgentId } = context.input;
    context.requireStaff(networkIdOf(db.leagues.get(leagueId)));
    if (db.freeAgents.find(freeAgentId)?.leagueId === leagueId) db.freeAgents.remove(freeAgentId);
  }),
  post('/v3/leagues/payunpayfreeagent', context => {
    const agent = db.freeAgents.get(context.input.freeAgentId);
    context.requireStaff(networkIdOf(db.leagues.get(agent.leagueId)));
    Object.assign(agent, { hasPaid: context.input.paid === true, requiresPayment: false });
  }),
];
