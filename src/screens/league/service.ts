import { SCHEDULE_GAMES_PAGE_SIZE, SCREENS } from '@/core/AppValues';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { type TabKey, type TabViewResponse, tabPath } from '@/ui/components/tabs/tabsState';
import type { ScheduleDay } from '../shared/schoolHome/schedule/records';
import type { FreeAgentRow, ScheduleViewModel } from './records';

type AgentId = FreeAgentRow['id'];

/** Adds a page of games; after one that isn't full there is no further. */
export const withPage = (
  viewModel: Partial<ScheduleViewModel>,
  pageIndex: number,
  days: ScheduleDay[] = [],
): ScheduleViewModel => ({
  ...viewModel,
  scheduleGames: [...(viewModel.scheduleGames ?? []), ...days],
  nextPage: days.length === SCHEDULE_GAMES_PAGE_SIZE ? pageIndex + 1 : null,
});

const GAMES = '/v3/leagues/searchgames';
const pageOfGames = (leagueId: string, pageIndex: number) => ({
  pageIndex,
  pageSize: SCHEDULE_GAMES_PAGE_SIZE,
  leagueId,
});

export const LeagueDefaultService = {
  loadScreenView(
    entityId: string,
    entityType: string,
    view: TabKey,
    onSuccess: OnSuccess<TabViewResponse>,
    onFailure: OnFailure,
  ) {
    const takeFirstPage = (response: TabViewResponse) =>
      LeagueDefaultService.loadMoreScheduleGames(
        entityId,
        0,
        ({ scheduleGames }) =>
          onSuccess({ ...response, viewModel: withPage(response.viewModel, 0, scheduleGames ?? undefined) }),
        onFailure,
      );
    // The schedule comes without its games: their first page belongs to the load.
    const isSchedule = view === SCREENS.LEAGUE.TABS.SCHEDULE;
    if (isSchedule) ApiService.postAhead(GAMES, pageOfGames(entityId, 0));
    ApiService.post(
      `/v5/views/mobile/leagues/default/${tabPath(view)}`,
      { entityId, entityType, view },
      isSchedule ? takeFirstPage : onSuccess,
      onFailure,
    );
  },

  loadMoreScheduleGames(
    leagueId: string,
    pageIndex: number,
    onSuccess: OnSuccess<{ scheduleGames?: ScheduleDay[] | null }>,
    onFailure: OnFailure,
  ) {
    ApiService.post(GAMES, pageOfGames(leagueId, pageIndex), onSuccess, onFailure);
  },

  deleteFreeAgent(leagueId: string, freeAgentId: AgentId, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post('/v3/leagues/deletefreeagent', { leagueId, freeAgentId }, onSuccess, onFailure);
  },

  payUnPayFreeAgent(freeAgentId: AgentId, paid: boolean, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post('/v3/leagues/payunpayfreeagent', { paid, freeAgentId }, onSuccess, onFailure);
  },
};
