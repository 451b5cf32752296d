import type { ScannedId } from '@/checkin/MemberReader';
import type { ScanCodeRule, SwipeCardRule } from '@/checkin/studentIdRules';

/** The words are the same wherever members are checked in. */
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

/** What the desk needs to know of the school. */
export interface CheckInView {
  scanCodeRule?: ScanCodeRule | null;
  swipeCardRule?: SwipeCardRule | null;
  /** Markup. */
  waiver?: { content?: string } | null;
  statusSettingVo?: StatusSettingVo;
  /** The teams of a game. */
  teams?: PlayingTeam[] | null;
}

export interface PlayingTeam {
  id: string;
  name: string;
}

/** What the staff has settled for everybody. */
export interface CheckInSettings {
  isAutomaticallyAddEligibleParticipants: boolean;
  isAutomaticallyCreateAccounts: boolean;
  isRequireWaiverWhenAdding: boolean;
}

/** Who was read, and what the staff has allowed for them so far. */
export interface CheckInRequest extends CheckInSettings, ScannedId {
  isAcceptTerms: boolean;
  isCreateAccounts: boolean;
  isAddEligibleParticipants: boolean;
  checkIfNeedShowPaymentAlert?: boolean;
  ignoreNotMostRecentWaiver?: boolean;
  createAccountInfo?: CreateAccountInfo;
  /** The team that the member joins, where there is a choice. */
  teamId?: string | null;
  [permission: string]: unknown;
}

/** A person whom the school knows but who has no account. Further fields of the server's go back as they came. */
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

/** A way past a refusal: the same request, with something allowed. */
export interface Offer {
  title?: string;
  message: string;
  text: string;
  permission: Partial<CheckInRequest>;
  /** The member joins one of the teams that play here. */
  joinsTeam?: boolean;
}

/** What the staff can do next, for the team that they have chosen. */
export interface DialogAction {
  text: string;
  onPress: (teamId: CheckInRequest['teamId']) => void;
}
