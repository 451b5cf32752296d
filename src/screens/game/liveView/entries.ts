import dayjs from 'dayjs';
import { type TextKey, t } from '@/i18n';
import { keyOf } from './history';
import {
  LiveActivityAction as Action,
  type LiveActivityData,
  type LiveActivityRecord,
  type StartingPlayer,
} from './records';

const TEXTS = 'screens.game.views.live';

export interface TimelineEntry {
  key: string;
  time: string;
  title: string;
  description?: string;
}

const STATES: Record<string, TextKey | undefined> = {
  '-1': `${TEXTS}.gameRestarted`,
  0: `${TEXTS}.gameRestarted`,
  1: `${TEXTS}.gameStarted`,
  2: `${TEXTS}.gamePaused`,
  3: `${TEXTS}.gameRestarted`,
  4: `${TEXTS}.gameEnd`,
};
const STARTED = 1;

const withJerseyNumber = (name = '', jerseyNumber?: string) => (jerseyNumber ? `#${jerseyNumber} ${name}` : name);
const lineUp = (players: StartingPlayer[]) =>
  players.map(({ completeName, jerseyNumber }) => withJerseyNumber(completeName, jerseyNumber)).join(', ');

/** The names of the teams, and their starting players. */
function startText({ team1Name, team2Name, team1MemberList, team2MemberList }: LiveActivityData): string {
  const parts = [t(`${TEXTS}.gameStartVS`, { hometeam: team1Name, awayteam: team2Name })];
  if (team1MemberList?.length) {
    parts.push(t(`${TEXTS}.gameStartHomeTeam`, { hometeam: team1Name, hometeamlist: lineUp(team1MemberList) }));
  }
  if (team2MemberList?.length) {
    parts.push(t(`${TEXTS}.gameStartAwayTeam`, { awayteam: team2Name, awayteamlist: lineUp(team2MemberList) }));
  }
  return parts.map(part => part.trim()).join('\n');
}

/** The title and description of an activity, or null if the app doesn't know its kind. */
function textsOf(action: number, data: LiveActivityData, time: string): [title: string, description?: string] | null {
  const { newValue, changeTargetTeamName: team = '', team1Score, team2Score } = data;
  const playerName = withJerseyNumber(data.changeTargetName, data.changeTargetJerseyNumber);
  const points = { pointName: data.statName, point: data.deltaValue, team1Score, team2Score };
  switch (action) {
    case Action.ChangeGamePlayingState: {
      const state = STATES[Number(newValue)];
      return [`${state ? t(state) : ''} (${time})`, Number(newValue) === STARTED ? startText(data) : undefined];
    }
    case Action.ChangePeriod: {
      const values = { periodName: data.periodName, index: Number(newValue) + 1 };
      return [`${t(`${TEXTS}.gameChangePeriod`, values)} (${time})`];
    }
    case Action.ChangePlayer: {
      const isOnCourt = String(newValue).toLowerCase() === 'true';
      return [team, t(isOnCourt ? `${TEXTS}.playerPlaying` : `${TEXTS}.playerUnPlaying`, { playerName })];
    }
    case Action.UpdatePlayerStat:
      return [team, t(`${TEXTS}.playerScore`, { playerName, ...points })];
    case Action.UpdateTeamStat:
      return [team, t(`${TEXTS}.teamScore`, { teamName: team, ...points })];
    case Action.Comment:
      return [team, String(newValue ?? '')];
    default:
      return null;
  }
}

function parse(text: string): LiveActivityData {
  try {
    return JSON.parse(text) ?? {};
  } catch {
    return {};
  }
}

export function entriesOf(records: LiveActivityRecord[]): TimelineEntry[] {
  return records.flatMap(record => {
    const moment = dayjs(record.updateOn);
    const texts = textsOf(record.action, parse(record.data), moment.format('HH:mm:ss A'));
    return texts ? { key: keyOf(record), time: moment.format('HH:mm'), title: texts[0], description: texts[1] } : [];
  });
}
