import type { GameEditScoreVm } from '@/offline/gameRecord';
import type { ActivityFeedVm } from '../../shared/activityFeed/records';
import type { GameInfo } from '../records';

/** Something that happened in a game. */
export interface LiveActivityRecord {
  action: number;
  updateOn: string;
  /** A `LiveActivityData` as JSON text. */
  data: string;
}

export const LiveActivityAction = {
  UpdateTeamStat: 0,
  UpdatePlayerStat: 1,
  ChangeGamePlayingState: 2,
  ChangePeriod: 3,
  ChangePlayer: 4,
  Comment: 5,
} as const;

export interface StartingPlayer {
  jerseyNumber?: string;
  completeName: string;
}

/** Which fields are set depends on the record's `action`. */
export interface LiveActivityData {
  newValue?: number | string;
  deltaValue?: number;
  statName?: string;
  periodName?: string;
  /** When the period changes, this is the ID of the one before. */
  currentPeriod?: number;
  changeTargetName?: string;
  changeTargetJerseyNumber?: string;
  changeTargetTeamName?: string;
  team1Score?: number;
  team2Score?: number;
  team1Name?: string;
  team2Name?: string;
  team1MemberList?: StartingPlayer[] | null;
  team2MemberList?: StartingPlayer[] | null;
}

/** A page of a game's history, and the number of records in the whole history. */
export interface LiveHistory {
  historyList: LiveActivityRecord[] | null;
  historyCount: number;
}

export interface GameLiveView {
  gameLiveViewVm: GameLiveViewVm;
}

export interface GameLiveViewVm {
  view: 'live' | 'activity';
  viewModel: LiveHistory | ActivityFeedVm;
  gameEditScoreVm: GameEditScoreVm | null;
  gameInfo: GameInfo;
  enableActivityFeed: boolean;
}
