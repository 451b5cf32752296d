import type { ScannedId } from '@/checkin/MemberReader';
import type { ScanCodeRule, SwipeCardRule } from '@/checkin/studentIdRules';

/** All pages that check members in use these texts. */
export const TEXTS = 'screens.fitness.scanCheckIn';

const STATUSES = [
  ['freshman', 1],
  ['sophomore', 2],
  ['junior', 3],
  ['senior', 4],
  ['gradStudent', 5],
  ['facultyStaff', 6],
  ['spouse', 7],
  ['none', 0],
] as const;

type Status = (typeof STATUSES)[number][0];

export type StatusSettingVo = { statusTitle: string } & Partial<
  Record<Status, { visible: boolean; displayName: string }>
>;

/** The statuses that the school uses, as choices. */
export const statusOptions = (setting: StatusSettingVo) =>
  STATUSES.flatMap(([name, value]) =>
    setting[name]?.visible ? [{ label: setting[name].displayName, value: value as number }] : [],
  );

/** The school's settings for the desk. */
export interface CheckInView {
  scanCodeRule?: ScanCodeRule | null;
  swipeCardRule?: SwipeCardRule | null;
  /** Markup. */
  waiver?: { content?: string } | null;
  statusSettingVo?: StatusSettingVo;
  /** Only sent for a game: its teams. */
  teams?: PlayingTeam[] | null;
}

export interface PlayingTeam {
  id: string;
  name: string;
}

/** The staff's settings for all check-ins. */
export interface CheckInSettings {
  isAutomaticallyAddEligibleParticipants: boolean;
  isAutomaticallyCreateAccounts: boolean;
  isRequireWaiverWhenAdding: boolean;
}

/** The ID that was read, and what the staff have allowed for this member so far. */
export interface CheckInRequest extends CheckInSettings, ScannedId {
  isAcceptTerms: boolean;
  isCreateAccounts: boolean;
  isAddEligibleParticipants: boolean;
  checkIfNeedShowPaymentAlert?: boolean;
  ignoreNotMostRecentWaiver?: boolean;
  createAccountInfo?: CreateAccountInfo;
  /** The team that the member joins, if there is a choice. */
  teamId?: string | null;
  [permission: string]: unknown;
}

/** A person whom the school knows, but who has no account. Any other fields from the server are sent back unchanged. */
export interface CreateAccountInfo {
  firstName: string;
  lastName: string;
  email: string;
  gender: 'male' | 'female';
  status: number;
}

export interface SwipePlayer {
  id: string;
  name: string;
  playerIcon?: { isUseAvatar: boolean; avatarName?: string; memberLogo?: string } | null;
}

/** After a refusal, the staff can send the request again with this permission. */
export interface Offer {
  title?: string;
  message: string;
  text: string;
  permission: Partial<CheckInRequest>;
  /** The member joins one of the game's teams. The staff choose which one. */
  joinsTeam?: boolean;
}

/** A button for what the staff can do next. `onPress` gets the team that they have chosen. */
export interface DialogAction {
  text: string;
  onPress: (teamId: CheckInRequest['teamId']) => void;
}
