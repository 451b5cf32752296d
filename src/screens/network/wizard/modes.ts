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

/** A purpose of the wizard, such as joining a team. */
export interface Mode {
  /** The last level to choose. When it is chosen, the check starts. */
  last: Level;
  check: WizardOperation;
  startCheck: (choices: Choices) => AppThunk;
  /** Returns the leagues that the member can choose, with the names to show. */
  leaguesOf: (leagues: WizardLeagueItem[]) => Entry[];
  button: 'createTeam' | 'joinTeam' | 'joinAsFreeAgent';
  feeOf: (league: WizardLeagueItem) => number | false;
  /** The app's own texts for some refusals, by the server's code. */
  refusals: Partial<Record<number, TextKey>>;
  route: RouteTarget;
  paramsOf: (choices: Choices) => NavParams;
}

const LEAGUE_STATUS = ['Waitlist', 'Upcoming', 'PreJoin', 'Open', 'Additions', 'Closed'] as const;

/** Adds the status, because a member who creates a team must know whether the league accepts teams. */
function nameWithStatus({ name, status }: WizardLeagueItem): string {
  const statusName = LEAGUE_STATUS[status];
  return `${name} ( ${statusName ? t(`${texts}.status${statusName}`) : ''} )`;
}

/** The modes by the page's parameter `action`. */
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

/** Ignores upper and lower case, because callers write the action in different ways. */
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
