import { CODES } from '../../src/core/AppConstants';
import type * as records from './records';
import { Table } from './Table';

/** Everything the sandbox remembers. What a handler changes here shows in every other reply. */
export const school = {
  networks: new Table<records.Network>('school'),
  schoolRequests: new Table<records.SchoolRequest>('request'),
  joinRequests: new Table<records.JoinRequest>('join'),
  payments: new Table<records.Payment>('payment'),
  members: new Table<records.Member>('member', CODES.ACCOUNT_NOT_EXIST),
  settings: new Table<records.MemberSettings>('member'),
  seasons: new Table<records.Season>('season'),
  sports: new Table<records.Sport>('sport'),
  leagues: new Table<records.League>('league'),
  divisions: new Table<records.Division>('division'),
  teams: new Table<records.Team>('team', CODES.TEAM_DOES_NOT_EXIST),
  players: new Table<records.Player>('player'),
  invitations: new Table<records.TeamInvitation>('invitation'),
  games: new Table<records.Game>('game', CODES.GAME_NOT_EXIST),
  problemReports: new Table<records.ProblemReport>('report'),
  activities: new Table<records.Activity>('post'),
  playoffs: new Table<records.Playoff>('playoff'),
  challenges: new Table<records.BracketChallenge>('bracket challenge'),
  events: new Table<records.SportEvent>('event'),
  facilities: new Table<records.Facility>('facility'),
  areas: new Table<records.Area>('area'),
  surfaces: new Table<records.Surface>('surface'),
  classes: new Table<records.FitnessClass>('class'),
  sessions: new Table<records.ClassSession>('session'),
  announcements: new Table<records.Announcement>('announcement'),
  widgets: new Table<records.Widget>('widget'),
  customGrids: new Table<records.CustomGrid>('grid'),
  conversations: new Table<records.Conversation>('conversation'),
  messages: new Table<records.Message>('message'),
};
