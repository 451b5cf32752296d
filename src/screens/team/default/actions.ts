import { commonView } from '@/core/commonView';
import { defineSlice, loading, operation } from '@/core/store/slice';
import {
  changeTabView,
  emptyTabs,
  fileTabView,
  type TabsState,
  tabActions,
  tabHandlers,
} from '@/ui/components/tabs/tabsState';
import type {
  PendingChallenge,
  TeamContext,
  TeamGameRow,
  TeamInfo,
  TeamInfoViewModel,
  TeamScheduleViewModel,
} from './records';
import { TeamDefaultService } from './service';

export interface TeamState extends TabsState {
  /** What the newest reply of any tab says of the team and its viewer. */
  context: TeamContext | null;
}

const prefix = 'screens.team.default';

const INITIAL_STATE: TeamState = { ...emptyTabs('home'), context: null };

/** Which of a day's lists holds the games of a type. */
const GAME_LISTS = ['regularGames', 'playoffGames'] as const;

/** A score was reported, confirmed or disputed on the game's page. */
const takeScore = (state: TeamState, { data, gameId, gameType }: any) => {
  const list = GAME_LISTS[gameType as 0 | 1];
  if (!list) return state;
  const update = (game: TeamGameRow): TeamGameRow =>
    String(game.gameId) === String(gameId)
      ? { ...game, gameScoreAction: data.action, gameResultStr: data.gameResultStr }
      : game;
  return changeTabView<TeamState, TeamScheduleViewModel>(state, 'home', viewModel => ({
    ...viewModel,
    scheduleGames: viewModel.scheduleGames?.map(day => ({ ...day, [list]: day[list].map(update) })),
  }));
};

const dropChallenge = (state: TeamState, { start: { vo } }: any) => {
  const others = (list?: PendingChallenge[] | null) => list?.filter(({ id }) => String(id) !== String(vo.challengeId));
  return changeTabView<TeamState, TeamInfoViewModel>(state, 'info', viewModel => ({
    ...viewModel,
    challengeRequestList: others(viewModel.challengeRequestList),
    challengeInitiateList: others(viewModel.challengeInitiateList),
  }));
};

const changeTeam = (state: TeamState, fields: Partial<TeamInfo>): TeamState => ({
  ...state,
  context: state.context && { ...state.context, teamInfo: { ...state.context.teamInfo, ...fields } },
});

export const teamDefault = defineSlice(
  'team.default',
  INITIAL_STATE,
  {
    loadScreenView: commonView(),
    loadViewModel: loading(TeamDefaultService.loadViewModel, {
      types: [
        'screens.team.loadViewModelAsync',
        'screens.team.loadViewModelSuccess',
        'screens.team.loadViewModelFailure',
      ],
      about: (_teamId, view) => view,
      done: (state: TeamState, action) => ({ ...fileTabView(state, action), context: action.data }),
    }),
    startMakePayment: loading(TeamDefaultService.getPaymentUrl),
    leaveTeam: operation(TeamDefaultService.leaveTeam, {
      args: teamId => ({ teamId }),
      changes: teamId => [`team:${teamId}`],
    }),
    getCaptainLeaveTeamVM: loading(TeamDefaultService.getCaptainLeaveTeamVM, {
      types: [
        `${prefix}.getCaptainLeaveTeamVmAsync`,
        `${prefix}.getCaptainLeaveTeamVmSuccess`,
        `${prefix}.getCaptainLeaveTeamVmFailure`,
      ],
    }),
    captainLeaveTeam: operation(TeamDefaultService.captainLeaveTeam, {
      args: (teamId, vo) => ({ teamId, vo }),
      changes: teamId => [`team:${teamId}`],
    }),
    removeTeamMember: operation(TeamDefaultService.removeTeamMember, {
      changes: (_memberId, teamId) => [`team:${teamId}`],
    }),
    editTeamMemberRole: operation(TeamDefaultService.editTeamMemberRole, { changes: () => ['team'] }),
    getTeamConversation: loading(TeamDefaultService.getTeamConversation),
  },
  {
    ...tabHandlers<TeamState>(prefix),
    'screens.game.reportScore.reportScoreSuccess': takeScore,
    'screens.game.reportScore.confirmScoreSuccess': takeScore,
    'screens.game.reportScore.disputeScoreSuccess': takeScore,
    'screens.team.challengeTeam.handleChallengeRequestSuccess': dropChallenge,
    'screens.team.setting.changePhotoSuccess': (state, { start }) => changeTeam(state, { teamLogo: start.photo }),
    'screens.team.setting.changeNameSuccess': (state, { data }) => changeTeam(state, { teamName: data.teamName }),
  },
  {
    prefix,
    // A game and a challenge have two teams, and both may be open; what names a team is for that team's page.
    isAbout: ({ context }, { start }: any) => !start?.teamId || start.teamId === context?.teamInfo.teamId,
  },
);

export const { switchTab, forgetOtherTabs, handleSectionLayoutUpdated } = tabActions(prefix);
