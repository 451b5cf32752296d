/** A column of a team's statistics: a value for each player, in the players' order. */
export interface StandingsColumn {
  /** "MemberID" and "Player" name the players. "GP" and "MVP" hold "Y" or "N". All other columns hold numbers. */
  header: { id: string };
  rows: string[] | null;
}

export interface PeriodScores {
  text: string;
  team1Score: number;
  team2Score: number;
}

export interface AttendanceRow {
  memberId: string;
  teamId: string;
  memberName: string;
  attendanceStatusName: string;
  markedPlay: boolean;
  playedSec: number;
  voteCount: number;
  isMvp: boolean;
}

type Figure = number | string | null;
/** A team's standing in its division. The fields have names such as `team1Rank`. */
type Standing<Side extends 1 | 2> = {
  [Name in `team${Side}${'Rank' | 'Wlt' | 'Gb' | 'Strk' | 'Diff' | 'Pf' | 'Pa'}`]?: Figure;
} & { [Name in `team${Side}${'PfPercent' | 'PaPercent'}`]?: number | null };

export interface GameStatsVm extends Standing<1>, Standing<2> {
  team1Name: string;
  team2Name: string;
  gameperiodDetailList: PeriodScores[] | null;
  isCompleteGame: boolean;
  isVotingTime: boolean;
  enableMemberPlayedTime: boolean;
  team1MemberAttendanceList: AttendanceRow[] | null;
  team2MemberAttendanceList: AttendanceRow[] | null;
  team1PlayerStatsList: { gameStats: StandingsColumn[] | null } | null;
  team2PlayerStatsList: { gameStats: StandingsColumn[] | null } | null;
}
