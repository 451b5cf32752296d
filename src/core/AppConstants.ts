/** Values and codes that the server uses, too. Keep their spelling: it is the server's. */

/** The kind of record that a view model or a request is about. */
export const ENTITY_TYPE = {
  PORTAL: 'portal',
  MEMBER: 'member',
  ACCOUNT: 'account',
  NETWORK: 'network',
  SPORT: 'sport',
  LEAGUE: 'league',
  DIVISION: 'division',
  REGULARGAME: 'regulargame',
  PLAYOFFGAME: 'playoffgame',
  TEAM: 'team',
  CLUB: 'club',
  FITNESS: 'fitness',
  INTRAMURAL: 'intramural',
  PLAYOFF: 'playoff',
  CONVERSATION: 'conversation',
  FITNESSSESSION: 'fitnesssession',
  RESERVATION: 'reservation',
  NETWORKMADNESS: 'networkmadness',
  MADNESS: 'madness',
} as const;
export type EntityType = (typeof ENTITY_TYPE)[keyof typeof ENTITY_TYPE];

/** The server's result codes, found in the `code` of an ApiError. */
export const CODES = {
  SPA_CLIENT_OLD: -100,
  TO_BE_AUTHENTICATED: -1,
  ACCESS_VIOLATION: -2,
  SPA_DISABLED: -3,
  SSO_VIOLATED: 108,
  MUST_BE_SCHOOL_MEMBER: -8,
  ACCOUNT_NOT_EXIST: 100,
  INACTIVE_ACCOUNT: 101,
  MUST_IN_WAITLIST_DUE_TO_MIN_PLAYER_BOUND: 119,
  MUST_IN_WAITLIST_DUE_TO_MIN_RESTRICT_TEAM_JOIN: 120,
  LEAGUE_CLOSED_FOR_JOIN: 123,
  ALREADY_JOINED_TEAM: 125,
  TEAM_JOIN_PENDING: 126,
  INVITED_MEMBER_JOIN: 127,
  ADDED_MEMBER_BY_ADMIN: 128,
  NEED_PASS_QUIZ: 138,
  INVALID_NETWORK_EMAIL: 140,
  REQUIRE_PAYMENT: 141,
  REQUIRE_SIGN_WAIVERS: 142,
  REQUIRE_SET_PASSWORD: 143,
  REQUIRE_COMPLETE_REGISTRATION: 144,
  REQUIRE_LINK_FACEBOOK: 145,
  REQUIRE_HTTPS: 146,
  SESSION_FULL: 149,
  FITNESS_DISABLED: 600,
  CLUB_DISABLED: 700,
  RESERVATION_DISABLED: 800,
  REQUIRE_ACCEPT_TERM: 160,
  NEED_REDIRECT_TO_PAYMENT: 162,
  RECAPTCHA_VALIDATION_FAIL: 157,
  REMOVE_TEAM_CAPTAIN_ERROR: 170,
  REQUIRE_SSO_SET_PASSWORD: 176,
  ALREADY_SCHOOL_MEMBER: 179,
  PENDING_JOIN_SCHOOL_REQUEST: 180,
  HAVE_NO_JOINED_SCHOOL: 183,
  NOT_SESSION_MEMBER: 185,
  NOT_GAME_MEMBER: 186,
  REQUIE_VALID_TEAM: 187,
  TEAM_DOES_NOT_EXIST: 188,
  NEED_TO_CHOOSE_PACKAGE: 189,
  NOT_EVENT_MEMBER: 191,
  CAN_JOIN_AS_NOMAD: 192,
  NEED_CREATE_NEW_ACCOUNT: 202,
  CHECK_IN_SESSION_WAITLIST_MEMBER: 206,
  NOT_ENABLE_PAY_PACKAGE: 208,
  GAME_NOT_EXIST: 209,
  NOT_MOST_RECENT_WAIVER: 210,
  CHECK_REQUIREMENTS_TIPS: 302,
  SID_IN_USE: 400,
  SID_PENDING_REQUEST: 401,
  SID_VERIFY_FAILED: 402,
  SID_NOT_MATCH: 404,
  SID_NOT_IN_SHEET: 405,
} as const;

/** Kinds of pending request. */
export const REQUEST_TYPE = {
  UNKNOWN: -1,
  FRIEND_REQUEST: 0,
  TEAM_MEMBER_REQUEST: 1,
  TEAM_MEMBER_INVITATION: 2,
  GROUP_MEMBER_INVITATION: 3,
  GROUP_MEMBER_REQUEST: 4,
  CHANLLENGE_REQUEST: 5,
  GROUP_REQUEST: 6,
  SCHOOL_MEMBER_REQUEST: 7,
  OFFICIAL_REQUEST: 8,
  STUDENT_REQUEST: 9,
  TEAM_RENAME_REQUEST: 10,
  GROUP_RENAME_REQUEST: 11,
  GAME_RESCHEDULE_REQUEST: 12,
  EXCUTE_GAME_RESCHEDULE_REQUEST: 13,
  GAME_CANCEL_REQUEST: 14,
  FORM_REVIEW_REQUEST: 15,
  STUDENT_TOBE_CHAIR_REQUEST: 16,
  TRAVEL_REQUEST: 17,
  PERSONAL_TRAINING_SESSION_REQUEST: 18,
} as const;

/** The kinds of things that a post in an activity feed can belong to. */
export const ACTIVITY_TAG_TYPE = {
  UNKNOWN: -1,
  SCHOOL: 0,
  SPORT: 1,
  LEAGUE: 2,
  DIVISION: 3,
  TEAM: 4,
  FRIENDS: 5,
  GROUP: 6,
  SCHOOL_RIVIVO_CUP: 7,
  RIVIVO_CUP: 8,
  SPORT_GAME: 11,
  PLAYOFF_GAME: 12,
  CLUB: 100,
  FITNESS: 200,
  INTRAMURALS: 300,
  MY_FRIENDS: 400,
  MY_TEAMS: 401,
  MY_GROUPS: 402,
  MEMBER: 10,
} as const;

/** The kinds of posts in an activity feed. */
export const ACTIVITY_TYPE = { MESSAGE: 1, POLL: 2, EVENT: 3, ANNOUNCEMENT: 4 } as const;

/** The tasks of links that open the app. */
export const CALL_UP_APP_TYPE = {
  UNKNOWN: 0,
  REVIEW_FROM: 1,
  FILL_FORM: 2,
  MAKE_PAYMENT: 3,
  SSO_LOGIN: 4,
  EMAIL_LOGIN: 5,
  ACTIVATE_ACCOUNT: 6,
} as const;

/** The rain-out status of a facility or surface. */
export const FACILITY_STATUS = { NONE: -1, OPEN: 0, PENDING: 1, CLOSED: 2 } as const;

/** The ad networks that the settings can name. Only `FREESTAR` and `DFPAMAZON` show ads. */
export const ADS_TYPE = {
  ADMOB: 'admob',
  MOPUB: 'mopub',
  FACEBOOK: 'facebook',
  DFP: 'dfp',
  DFPUSA: 'dfpusa',
  DFPAMAZON: 'dfpamazon',
  MOPUBAMAZON: 'mopubamazon',
  APPODEAL: 'appodeal',
  FREESTAR: 'freestar',
} as const;

/** The ID that stands for the waitlist in a list of divisions. */
export const WAITLIST_DEFAULT_ID = '0';
/** The `userId` of a guest. */
export const USER_GUEST = 'guest';
