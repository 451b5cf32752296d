import { CODES } from '@/core/AppConstants';
import { messageOf } from '@/core/api/ApiError';
import type { ReturnValueOutVo } from '@/core/api/ReturnValueOutVo';
import type { NavParams, RouteTarget } from '@/core/navigation/NavigationService';
import type { CreateTeamNavParams, InLeague, JoinTeamNavParams } from '@/core/navigation/pageParams';
import { Routes } from '@/core/navigation/Routes';
import type { AppThunk } from '@/core/store/slice';
import { currency, type TextKey, t } from '@/i18n';
import { globalNavigationWizard, type WizardOperation } from './actions';
import type { Choices, Level } from './levels';
import type { Entry, WizardLeagueItem } from './service';

const { app } = Routes;
const { actions } = globalNavigationWizard;
const texts = 'screens.network.globalNavigationWizard';

/** What the wizard leads to. */
export interface Mode {
  /** The last choice to make; it starts the check. */
  last: Level;
  check: WizardOperation;
  startCheck: (choices: Choices) => AppThunk;
  /** The leagues to choose from, as they are named. */
  leaguesOf: (leagues: WizardLeagueItem[]) => Entry[];
  button: 'createTeam' | 'joinTeam' | 'joinAsFreeAgent';
  feeOf: (league: WizardLeagueItem) => number | false;
  /** Why the server says no, where the app has words of its own for it. */
  refusals: Partial<Record<number, TextKey>>;
  route: RouteTarget;
  paramsOf: (choices: Choices) => NavParams;
}

const LEAGUE_STATUS = ['Waitlist', 'Upcoming', 'PreJoin', 'Open', 'Additions', 'Closed'] as const;

/** Who creates a team must know whether the league takes teams. */
function nameWithStatus({ name, status }: WizardLeagueItem): string {
  const statusName = LEAGUE_STATUS[status];
  return `${name} ( ${statusName ? t(`${texts}.status${statusName}`) : ''} )`;
}

/** By the `action` that callers open the wizard with. */
const MODES: Record<string, Mode> = {
  createTeam: {
    last: 'divisionId',
    check: 'detectCanCreateTeam',
    startCheck: ({ leagueId, divisionId }) => actions.detectCanCreateTeamAsync(leagueId, divisionId),
    leaguesOf: leagues => leagues.map(league => ({ id: league.id, name: nameWithStatus(league) })),
    button: 'createTeam',
    feeOf: league => league.chargeTeam && league.teamPaymentAmount,
    refusals: {
      [CODES.MUST_IN_WAITLIST_DUE_TO_MIN_RESTRICT_TEAM_JOIN]: `${texts}.youMustCreateYourTeamOnWaitlist`,
      [CODES.MUST_IN_WAITLIST_DUE_TO_MIN_PLAYER_BOUND]: `${texts}.youMustCreateYourTeamOnWaitlist`,
    },
    route: app.createTeam,
    paramsOf: ({ networkId, leagueId, divisionId }): CreateTeamNavParams => ({
      schoolId: networkId,
      leagueId,
      divisionId,
    }),
  },
  joinTeam: {
    last: 'teamId',
    check: 'detectCanJoinTeam',
    startCheck: ({ teamId }) => actions.detectCanJoinTeamAsync(teamId),
    leaguesOf: leagues => leagues,
    button: 'joinTeam',
    feeOf: league => league.chargePlayer && league.playerPaymentAmount,
    refusals: {
      [CODES.ALREADY_JOINED_TEAM]: `${texts}.youAreAlreadyMemberOf`,
      [CODES.TEAM_JOIN_PENDING]: `${texts}.youHavePendingRequestToJoin`,
    },
    route: app.joinTeam,
    paramsOf: ({ teamId }): JoinTeamNavParams => ({ teamId }),
  },
  joinFreeAgents: {
    last: 'leagueId',
    check: 'detectCanJoinFreeAgents',
    startCheck: ({ leagueId }) => actions.detectCanJoinFreeAgentsAsync(leagueId),
    leaguesOf: leagues => leagues.filter(league => league.allowFreeAgent),
    button: 'joinAsFreeAgent',
    feeOf: league => league.allowFreeAgent && league.freeAgentFeeAmount,
    refusals: {},
    route: app.league.joinFreeAgents,
    paramsOf: ({ leagueId }): InLeague => ({ leagueId }),
  },
};

/** Callers write the action in any mix of capitals; any other text leads nowhere. */
export const modeOf = (action: unknown): Mode | undefined =>
  Object.entries(MODES).find(([name]) => name.toLowerCase() === `${action}`.toLowerCase())?.[1];

export function buttonText({ button, feeOf }: Mode, league?: WizardLeagueItem): string {
  const fee = league && feeOf(league);
  return fee && fee > 0 ? t(`${texts}.${button}WithFee`, { feeAmount: currency(fee) }) : t(`${texts}.${button}`);
}

export function refusalText({ refusals }: Mode, { code, message }: ReturnValueOutVo): string {
  const own = refusals[code ?? 0];
  return own ? t(own) : messageOf({ message });
}
