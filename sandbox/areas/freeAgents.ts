import { CODES } from '../../src/core/AppConstants';
import type { JoinFreeAgentsView } from '../../src/screens/league/joinFreeAgents/actions';
import type { FreeAgentRow, FreeAgentsViewModel } from '../../src/screens/league/records';
import { ApiProblem, type Context, post, refuse } from '../router';
import { freeAgentItem, freeAgentsOf, nameOf, school, sportOf } from '../school';
import type { FreeAgent, League } from '../school/records';
import { screenView } from '../screenView';
import { order } from './payments';
import { checkStudentId } from './studentIds';
import { signUpForm } from './teamSignUp';
import { mayJoinAsFreeAgent } from './wizard';

/** Members without a team, who offer to play in a league. */

const networkOf = (league: League) => sportOf(league).networkId;
const divisionsOf = ({ id }: League) => school.divisions.where(({ leagueId }) => leagueId === id);

export function freeAgentsView(context: Context, league: League): FreeAgentsViewModel {
  const settled = freeAgentsOf(league.id);
  const agentRow = (agent: FreeAgent): FreeAgentRow => {
    const { id, memberId, hasPaid, divisionIds } = agent;
    const member = school.members.get(memberId);
    return {
      id,
      memberId,
      memberName: nameOf(member),
      memberPhoto: member.photo,
      paid: hasPaid && settled.includes(agent),
      isInAllDivision: divisionIds.length === 0,
      name: divisionIds.map(divisionId => school.divisions.get(divisionId).name).join(', '),
    };
  };
  const hasFee = league.freeAgentFeeAmount > 0;
  return {
    leagueId: league.id,
    // Whoever has yet to pay stands there too.
    freeAgents: school.freeAgents.where(({ leagueId }) => leagueId === league.id).map(agentRow),
    leagueNeedPay: hasFee,
    canShowWillingPlay: league.isDivisionLevel,
    isSportAdmin: context.isStaff(networkOf(league)),
    isCanJoinAsFreeAgent: mayJoinAsFreeAgent(context.requireMember(), league).returnValue,
    freeAgentPolicy: FREE_AGENT_POLICY,
    showRequirePaymentAlert: hasFee,
    freeagentFeeAmount: league.freeAgentFeeAmount,
  };
}

const FREE_AGENT_POLICY = '<p>Captains call <b>free agents</b> when they need a player. Answer within a day.</p>';

function joinLeague(context: Context) {
  const { input, requireMember } = context;
  const member = requireMember();
  const league = school.leagues.get(input.leagueId);
  const verdict = mayJoinAsFreeAgent(member, league);
  if (!verdict.returnValue) throw new ApiProblem(verdict.code ?? 1, verdict.message ?? '');
  if (!input.acceptTerms) throw new ApiProblem(CODES.REQUIRE_ACCEPT_TERM, 'Please accept the waiver.');
  if (signUpForm(member, league).sid.show) checkStudentId(member, networkOf(league), input.sid);
  const divisionIds = divisionsOf(league).map(({ id }) => id);
  const wished = divisionIds.filter(id => input.selectDivisions?.includes(id));
  if (league.isDivisionLevel && wished.length === 0) throw new ApiProblem(1, 'Please choose a division.');

  const fee = league.freeAgentFeeAmount;
  const listing = {
    divisionIds: wished.length === divisionIds.length ? [] : wished,
    hasPaid: fee > 0,
    isOrdered: fee > 0,
  };
  // Whoever has yet to pay sends the same listing again.
  const [unpaid] = school.freeAgents.where(one => one.leagueId === league.id && one.memberId === member.id);
  const agent = unpaid
    ? Object.assign(unpaid, listing)
    : school.freeAgents.add({
        id: school.freeAgents.nextNumber(),
        leagueId: league.id,
        memberId: member.id,
        ...listing,
      });
  if (fee === 0) return;
  const address = order(context, freeAgentItem(agent), `Free agent in ${league.name}`, fee);
  return refuse(CODES.REQUIRE_PAYMENT, 'A fee is due.', address);
}

export const freeAgents = [
  post('/v3/views/mobile/leagues/joinfreeagents', context => {
    const league = school.leagues.get(context.input.entityId);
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
        schoolId: networkOf(league),
      },
    });
  }),
  post('/v3/leagues/joinfreeagents', joinLeague),

  post('/v3/leagues/deletefreeagent', context => {
    const { leagueId, freeAgentId } = context.input;
    context.requireStaff(networkOf(school.leagues.get(leagueId)));
    if (school.freeAgents.find(freeAgentId)?.leagueId === leagueId) school.freeAgents.remove(freeAgentId);
  }),
  post('/v3/leagues/payunpayfreeagent', context => {
    const agent = school.freeAgents.get(context.input.freeAgentId);
    context.requireStaff(networkOf(school.leagues.get(agent.leagueId)));
    Object.assign(agent, { hasPaid: context.input.paid === true, isOrdered: false });
  }),
];
