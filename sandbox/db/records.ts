import type { ScanCodeRule, SwipeCardRule } from '../../src/checkin/studentIdRules';
import type { RainOutRecord } from '../../src/screens/facility/editor/rainOut';
import type { LiveActivityData } from '../../src/screens/game/liveView/records';
import type { NotificationSetting } from '../../src/screens/me/notification/actions';

/** What the demo platform knows. Ids of games, events, sessions, facilities and the like are numbers, all others texts. */

export interface Network {
  id: string;
  name: string;
  logo: string;
  bannerImages: string[];
  domains: string[];
  primaryColor: string;
  secondaryColor: string;
  intramuralName: string;
  fitnessName: string;
  clubName: string;
  reservationName: string;
  fitnessEnabled: boolean;
  /** Its sessions stand in an agenda, not in a schedule. */
  showsAgenda?: boolean;
  /** Only the staff sees who takes part in a session. */
  hidesParticipants?: boolean;
  clubEnabled: boolean;
  reservationEnabled: boolean;
  /** How much a guest sees: 0 the school's front pages, up to 5 everything that is open to the public. */
  publicViewable: number;
  isUseNetworkWidgetEnabled: boolean;
  isMadnessEnabled: boolean;
  isRainOutEnabled: boolean;
  ssoEnabled: boolean;
  ssoUrl: string;
  isSsoAllowGuests: boolean;
  /** The name of the app that the school publishes itself. */
  ownApp?: string;
  clubDescription: string;
  contactInfo: { title: string; content: string };
  faq: { title: string; entries: { rank: number; question: string; answer: string }[] };
  /** Members are checked in by their cards and codes. */
  enableSwipeCard: boolean;
  swipeCardRule: SwipeCardRule;
  scanCodeRule: ScanCodeRule;
}

/** A school that asks to be set up on the platform. */
export interface SchoolRequest {
  id: string;
  schoolName: string;
  schoolType: string;
  createDate: Date;
  telephone: string;
  adminEmail: string;
  messageText: string;
}

/** A member who says that the student ID on file is wrong. */
export interface StudentIdRequest {
  /** The school's and the member's id. */
  id: string;
  studentId: string;
}

/** A member whom a school's administrators have to let in. */
export interface JoinRequest {
  id: string;
  networkId: string;
  memberId: string;
  message: string;
}

export interface Payment {
  id: string;
  memberId: string;
  /** What was bought: a pay package, or the app without ads. */
  item: string;
  name: string;
  amount: number;
  /** Nothing yet, while the member is on the payment site. */
  paidOn?: Date;
}

export interface SchoolMembership {
  networkId: string;
  studentId: string;
  /** One of the school's affiliations, such as "Student". */
  affiliation: string;
  barcode: string;
  /** The sheet of student IDs that the school has uploaded doesn't have this one. */
  isOffSheet?: boolean;
  info?: string;
  status?: string;
  gradYear?: string;
  /** By the question's id. */
  answers?: Record<string, string>;
  /** What a newcomer has yet to sign. */
  unsignedWaivers?: string[];
  /** What a desk asks about before it checks the member in. */
  checkInWarning?: 'inactive' | 'oldWaiver' | 'requirements';
}

export interface Member {
  id: string;
  firstName: string;
  lastName: string;
  email: string;
  /** Of the digest that the app sends; null for those who cannot sign in. */
  passwordHash: string | null;
  isActivated: boolean;
  isSuperAdmin: boolean;
  gender: 'Male' | 'Female' | 'Other';
  birthDate: Date;
  gradYear: number;
  cellPhone: string;
  photo: string;
  memberSince: Date;
  lastLogon: Date;
  /** Earned by a survey. */
  adFreeUntil?: Date;
  /** The first is the member's primary school. */
  memberships: SchoolMembership[];
  /** Schools that the member administers, and those where the member may edit games as an official. */
  staffOf: string[];
  officialOf: string[];
}

/** What a member has chosen for their account, and the changes that a school has yet to approve. */
export interface MemberSettings {
  /** The member's id. */
  id: string;
  language: 'None' | 'en' | 'zh';
  /** Who may see the profile, from 0 to 4. */
  profileType: number;
  newName?: { firstName: string; lastName: string };
  newGender?: { gender: 'Male' | 'Female'; nonBinary: boolean };
  newBirthDate?: Date;
  notifications: Omit<NotificationSetting, 'enableGameSummary'>;
  readPushIds: string[];
}

export interface Season {
  id: string;
  name: 'Spring' | 'Summer' | 'Fall';
  year: number;
  start: Date;
  end: Date;
}

export interface SportStat {
  id: string;
  name: string;
}

export interface Sport {
  id: string;
  networkId: string;
  name: string;
  logo: string;
  isClub: boolean;
  /** Chooses the picture of a club team. */
  sportType: number;
  /** The first statistic adds up to the score. Empty for sports that hold events in place of games. */
  stats: SportStat[];
  /** `decide`: whoever wins more of them wins the game, whose score counts them. */
  periods: { name: string; count: number; minutes: number; decide?: boolean };
}

/** 0 waitlist, 1 upcoming, 2 pre-join, 3 open, 4 additions, 5 closed. */
export type LeagueStatus = 0 | 1 | 2 | 3 | 4 | 5;

export interface League {
  id: string;
  sportId: string;
  seasonId: string;
  name: string;
  status: LeagueStatus;
  description: string;
  /** False: teams join the league itself, which then has one division. */
  isDivisionLevel: boolean;
  defaultDivisionId: string;
  allowWaitList: boolean;
  waitlistAlias: string;
  allowFreeAgent: boolean;
  minPlayers: number;
  maxPlayers: number;
  chargeTeam: boolean;
  teamPaymentAmount: number;
  chargePlayer: boolean;
  playerPaymentAmount: number;
  freeAgentFeeAmount: number;
}

/** A member who looks for a team in a league. */
export interface FreeAgent {
  id: number;
  leagueId: string;
  memberId: string;
  /** Where the member will play; empty for anywhere. */
  divisionIds: string[];
  hasPaid: boolean;
  /** The listing counts once its fee is paid. */
  requiresPayment?: boolean;
}

export interface QuizResult {
  id: number;
  memberId: string;
  isPassed: boolean;
}

export interface Division {
  id: string;
  leagueId: string;
  name: string;
  maxTeams: number;
}

export interface Team {
  id: string;
  leagueId: string;
  /** Null while the team waits for a place in the league. */
  divisionId: string | null;
  name: string;
  logo: string;
  color: string;
  colorPattern: '' | 'Camouflage' | 'TieDye';
  createdOn: Date;
  description?: string;
  /** A name that the school has yet to approve. */
  newName?: string;
  affiliationId?: string;
  acceptsAllRequests?: boolean;
  /** 0 not stated, 1 the team looks for nobody, 2 it looks for players. */
  lookingForPlayers?: 0 | 1 | 2;
  /** The times at which the team can't play, such as "2026-03-12 18". */
  unavailable?: Set<string>;
  /** The divisions that the team would rather play in, the best first. */
  rankedDivisionIds?: string[];
}

/** A team that asks another one of its league for a game. */
export interface TeamChallenge {
  id: number;
  initiatorTeamId: string;
  acceptorTeamId: string;
  availabilityInfo: string;
  contactInfo: string;
}

/** A member whom the staff keep from playing, or from whatever else the suspension covers. */
export interface Suspension {
  id: number;
  memberId: string;
  networkId: string;
  fromType: number;
  fromId: string;
  reason: string;
  start: Date;
  /** None where it ends otherwise, or never. */
  end?: Date;
}

/** What a member has answered to one of the forms of a team. */
export interface FormResponse {
  id: string;
  formId: string;
  teamId: string;
  memberId: string;
  text: string;
  updatedOn: Date;
  /** 1 sent, 2 approved, -1 rejected. */
  status: 1 | 2 | -1;
  /** Somebody reads it: it can't be changed now. */
  isLocked?: boolean;
}

export interface Player {
  id: string;
  teamId: string;
  memberId: string;
  isCaptain: boolean;
  isCoCaptain?: boolean;
  /** False while the captain has not accepted the member's request to join. */
  isConfirmed: boolean;
  jerseyNumber: string;
  /** The place in the team's order on court; without one the roster's. */
  courtOrder?: number;
  joinedOn: Date;
  hasPaid: boolean;
  /** The member has closed the offer of team T-shirts. */
  hidesTShirtLink?: boolean;
}

export interface TeamInvitation {
  id: string;
  teamId: string;
  /** Empty for a mail address that nobody has an account with. */
  memberId: string;
  email?: string;
  invitedById: string;
  message: string;
  invitedOn: Date;
}

export type Attendance = 'Yes' | 'No' | 'Maybe';

/** 0 not started, 1 playing, 2 final, 3 cancelled. */
export type GameStatus = 0 | 1 | 2 | 3;

/** 1 the first team has won, 2 the second, 3 neither, 4 both have lost, 6 both have won. */
export type Result = 1 | 2 | 3 | 4 | 6;

export interface Game {
  id: number;
  /** 0 a game of the regular season, 1 one of a playoff. */
  type: 0 | 1;
  leagueId: string;
  divisionId: string;
  /** Empty while a playoff has not decided who plays. */
  team1Id: string;
  team2Id: string;
  start: Date;
  surfaceId: number;
  status: GameStatus;
  score1: number | null;
  score2: number | null;
  /** The team whose captain reported the score that the other one has yet to confirm. */
  reportedByTeamId: string | null;
  officialIds: string[];
  attendance: Map<string, Attendance>;
  /** A member's statistics by the sport's statistic ids. */
  stats: Map<string, Record<string, number>>;
  isPublished: boolean;
  /** How many cheer for the first and for the second team. */
  cheers: [number, number];
  /** The scores by period, where somebody kept them; `periodsOf` fills in for the others. */
  periods?: PeriodScore[];
  isWonByForfeit?: boolean;
  /** The result that the staff entered, where the score says another one: see `outcomeOf`. */
  decision?: Result;
  /** Who came, where somebody kept it; else whoever has statistics. */
  attendees?: Set<string>;
  onCourt?: Set<string>;
  /** What counts for a team but for none of its players. */
  teamStats?: Map<string, Record<string, number>>;
  /** What the final-score form keeps beside the score. */
  notes?: { [field in `team${1 | 2}${'Points' | 'Fd'}` | 'comments']: string };
  /** Where the clock stands of a game that is scored live. */
  clock?: GameClock;
  /** What happened in a game that is scored live, the latest first. */
  history?: LiveActivity[];
}

export interface PeriodScore {
  score1: number | null;
  score2: number | null;
  isOvertime?: boolean;
  /** Where it is not the sport's length. */
  seconds?: number;
}

export interface GameClock {
  /** 0 not started, 1 playing, 2 paused, 3 playing again, 4 over. */
  state: 0 | 1 | 2 | 3 | 4;
  /** From 0. */
  period: number;
  /** The seconds played in the period until the clock last started. */
  playedSeconds: number;
  startedOn: Date;
}

export interface LiveActivity {
  /** 0 team statistic, 1 player's statistic, 2 clock, 3 period, 4 player on or off court, 5 comment. */
  action: 0 | 1 | 2 | 3 | 4 | 5;
  data: LiveActivityData;
  updateOn: Date;
}

/** What a device says that cannot get its edits of a game through. */
export interface ProblemReport {
  id: number;
  memberId: string;
  networkId: string;
  gameId: number;
  gameType: Game['type'];
  reportedOn: Date;
  /** JSON texts: the game as it stands on the device, and every call that waits there. */
  vmData: string;
  pendingTaskData: string;
}

/** A post of an activity feed. */
export interface Activity {
  id: number;
  /** What it is about, as the app writes it: "123-11". */
  tag: string;
  /** Empty for the chats of teams and games. */
  creatorId: string;
  createdOn: Date;
  text: string;
  photos: string[];
  allowsReplies: boolean;
  comments: ActivityComment[];
}

export interface ActivityComment {
  id: number;
  memberId: string;
  text: string;
  createdOn: Date;
}

/** Whom an earlier game of a playoff sends to a later one. */
export interface Feeder {
  gameId: number;
  sends: 'winner' | 'loser';
}

export interface PlayoffRound {
  name: string;
  gameIds: number[];
}

export interface Playoff {
  id: string;
  leagueId: string;
  name: string;
  rounds: PlayoffRound[];
  /** Where whoever has lost once goes on; without them one defeat is the end. */
  loserRounds: PlayoffRound[];
  /** Of each game after the first round; a game stands after those that feed it. */
  feeders: Map<number, [Feeder, Feeder]>;
  seeds: string[];
}

/** A school's contest: who foretells a playoff best. */
export interface BracketChallenge {
  id: string;
  networkId: string;
  playoffId: string;
  name: string;
  description: string;
  isWomens: boolean;
  /** A sponsor gives prizes to whoever lets it write to them. */
  offersPrizes: boolean;
  /** By the member's id. */
  entries: Map<string, ChallengeEntry>;
}

export interface ChallengeEntry {
  bracketName: string;
  /** Who wins, by the game's id. */
  picks: Map<number, string>;
  finalScore?: [home: string, away: string];
}

export interface EventResult {
  hours?: number;
  minutes?: number;
  seconds?: number;
  score?: string;
  position?: number;
}

export interface SportEvent {
  id: number;
  leagueId: string;
  subject: string;
  start: Date;
  surfaceId: number;
  maxTeams: number;
  teamIds: string[];
  description: string;
  /** Where the teams don't start together: each start with its teams. */
  starts?: { id: number; start: Date; teamIds: string[] }[];
  /** What is measured: 0 the time, 1 the score, 2 the position. */
  resultType: 0 | 1 | 2;
  /** By the team's id. */
  results: Map<string, EventResult>;
  /** The members who took part. */
  playedIds: Set<string>;
  /** A contest beside the event: its teams say who will win these games, and how the tiebreaker ends. */
  pickEm?: {
    gameIds: number[];
    tiebreakerId: number;
    picks: Map<string, Record<string, string>>;
    /** What the staff say, in place of the games' own scores. */
    winners?: Record<string, string>;
  };
}

/** -1 not recorded, 0 open, 1 pending, 2 closed. */
export type RainOutStatus = -1 | 0 | 1 | 2;

/** When a place that is closed opens again, and who hears of it, as the editors send it. */
export type RainOutPlan = Omit<RainOutRecord, 'status'>;

export interface Facility {
  id: number;
  networkId: string;
  name: string;
  address: string;
  description: string;
  lat: number;
  lon: number;
  /** By weekday, Sunday first; null on days when it is closed. */
  openHours: ([opens: string, closes: string] | null)[];
  bannerImage: string;
  recordCountsEnabled: boolean;
  status: RainOutStatus;
  statusNote: string;
  rainOut?: RainOutPlan;
}

export interface Area {
  id: number;
  facilityId: number;
  name: string;
  currentCount: number;
  maxCount: number;
  lastUpdated: Date;
}

export interface Surface {
  id: number;
  facilityId: number;
  areaId: number | null;
  name: string;
  status: RainOutStatus;
  rainOut?: RainOutPlan;
}

export interface FitnessClass {
  id: number;
  networkId: string;
  kind: 'fitness' | 'reservation';
  name: string;
  description: string;
  instructor: string;
  fee: number;
  logo: string;
  color: string;
  surfaceId: number;
}

export interface ClassSession {
  id: number;
  classId: number;
  start: Date;
  end: Date;
  capacity: number;
  memberIds: string[];
  waitlistIds: string[];
  checkedInIds: string[];
}

export interface Announcement {
  id: number;
  networkId: string;
  posterId: string;
  title: string;
  detail: string;
  postedOn: Date;
}

export interface Widget {
  id: string;
  networkId: string;
  type: number;
  text: string;
  icon: { logo: string; isUploadedImage: boolean; backgroundColor: string };
  settings: Record<string, unknown> | null;
}

export interface CustomGrid {
  /** The widget that opens the grid. */
  id: string;
  title: string;
  titleColumnIndex: number;
  columns: { id: string; name: string; contentType: 0 | 1 }[];
  items: { id: string; values: Record<string, string> }[];
}

export interface Conversation {
  id: string;
  networkId: string;
  name: string;
  /** Empty for the chats of teams and games. */
  creatorId: string;
  /** Of a team's chat: whoever is on the team takes part, and nobody else. */
  teamId?: string;
  memberIds: string[];
  /** When each member last read the conversation. */
  readOn: Map<string, Date>;
}

export interface Message {
  id: number;
  conversationId: string;
  senderId: string;
  /** Markup, with emoji as images. */
  text: string;
  sentOn: Date;
}

/** Whom a message of the staff goes to: 1 a member, 2 a mail address alone, 3 whoever fits a filter, 4 a team. */
export interface Recipient {
  desc: string;
  type: 1 | 2 | 3 | 4;
  /** The member's or the team's id; of a group the filter, as JSON. */
  idOrSql: string;
  count: number;
  email: string;
  cellPhone: string;
}

export interface DistributionList {
  id: string;
  networkId: string;
  name: string;
  recipients: Recipient[];
  excludedIds: string[];
}

/** What a school's staff write to its members. One that is scheduled counts as sent when its time has come. */
export interface StaffMessage {
  id: string;
  networkId: string;
  isDraft: boolean;
  subject: string;
  body: string;
  replyTo: string;
  senderId: string;
  /** When it was or will be sent; of a draft, when it was saved. */
  date: Date;
  recipients: Recipient[];
  excludedIds: string[];
  /** The filters as they stood, by the names that the app sends. */
  filters: Record<string, unknown>;
  isPushed: boolean;
}
