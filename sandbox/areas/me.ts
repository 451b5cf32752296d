import dayjs from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import type { ReturnValueOutVo } from '../../src/core/api/ReturnValueOutVo';
import type { BarcodeView } from '../../src/screens/me/barcode/actions';
import type { NotificationSetting } from '../../src/screens/me/notification/actions';
import type { AppPushMessage, MessageListView } from '../../src/screens/me/notificationMessageList/actions';
import type { MemberBasicInfo, MemberBasicInfoReply } from '../../src/screens/me/service';
import type { VirtualIdCardView } from '../../src/screens/me/virtualIdCard/actions';
import { endSessionsOf } from '../authTokens';
import { asDate, asDateTime, db, nameOf, networksOf, PROFILE_VISIBILITY, plainTextOf, unreadMessagesOf } from '../db';
import type { Member, MemberSettings } from '../db/records';
import { ApiError, type Context, get, post } from '../router';
import { screenView } from '../screenView';
import { statsOf } from './dashboard';
import { staffMessagesTo } from './messageHistory';
import { isUploadedPicture } from './uploads';

dayjs.extend(customParseFormat);

/** The member's own account. */

const NOTIFICATIONS: Record<string, Exclude<keyof NotificationSetting, 'reminderDays' | 'enableGameSummary'>> = {
  changeannoucementsetting: 'allowAnnouncements',
  changeeventsetting: 'allowEvents',
  changerequestsetting: 'allowRequests',
  changemessagesetting: 'allowMessages',
  changetextmsgsetting: 'allowTextMessages',
  changenewssetting: 'allowQuelvarisNews',
  changeactivityfeedsetting: 'allowActivityFeed',
  changegameresultsetting: 'allowGameSummary',
};

const settingsOf = ({ id }: Member): MemberSettings =>
  db.settings.find(id) ??
  db.settings.add({
    id,
    language: 'None',
    profileType: PROFILE_VISIBILITY.FRIENDS_AND_SCHOOLS,
    notifications: {
      allowReminder: true,
      reminderDays: 1,
      allowPushNotification: true,
      allowAnnouncements: true,
      allowEvents: true,
      allowRequests: true,
      allowMessages: true,
      allowTextMessages: true,
      allowQuelvarisNews: true,
      allowActivityFeed: true,
      allowGameSummary: true,
    },
    readPushIds: [],
  });

function basicInfoOf(member: Member): MemberBasicInfo {
  const { language, profileType, newName, newGender, newBirthDate } = settingsOf(member);
  return {
    memberId: member.id,
    userName: nameOf(member),
    firstName: member.firstName,
    lastName: member.lastName,
    photo: member.photo,
    albumId: member.id,
    gender: member.gender === 'Male' ? 'Male' : 'Female',
    nonBinary: newGender?.nonBinary ?? member.gender === 'Other',
    birthdate: asDate(member.birthDate),
    language,
    profileType,
    isUserNameChanged: !!newName,
    changedUserName: newName ? `${newName.firstName} ${newName.lastName}` : '',
    isGenderChanged: !!newGender,
    changedGender: newGender?.gender ?? '',
    isBirthdateChanged: !!newBirthDate,
    changedBirthdate: newBirthDate ? asDate(newBirthDate) : '',
    hideGender: false,
    removeNonBinaryOption: false,
  };
}

/** Notifications on the member's phone: new chat messages, invitations to teams, and messages from the staff. */
function pushMessagesOf(member: Member): AppPushMessage[] {
  const { readPushIds } = settingsOf(member);
  const messages = unreadMessagesOf(member.id).map(message => ({
    id: `message${message.id}`,
    type: 1,
    message: `${nameOf(db.members.get(message.senderId))}: ${plainTextOf(message)}`,
    extraData: JSON.stringify({ id: message.conversationId }),
    sentOn: message.sentOn,
  }));
  const invitations = db.invitations
    .where(({ memberId }) => memberId === member.id)
    .map(({ id, teamId, invitedById, invitedOn }) => ({
      id: `invitation${id}`,
      type: 2,
      message: `${nameOf(db.members.get(invitedById))} invites you to join ${db.teams.get(teamId).name}.`,
      extraData: '{}',
      sentOn: invitedOn,
    }));
  const staffMessages = staffMessagesTo(member).map(({ id, networkId, subject, date }) => ({
    id: `staff${id}`,
    type: 4,
    message: subject,
    extraData: JSON.stringify({ networkId, messageHistoryId: id }),
    sentOn: date,
  }));
  return [...messages, ...invitations, ...staffMessages]
    .filter(({ id }) => !readPushIds.includes(id))
    .sort((one, other) => other.sentOn.getTime() - one.sentOn.getTime())
    .map(({ sentOn, ...message }) => ({ ...message, addedOn: asDateTime(sentOn) }));
}

/** A route that changes the member's own settings. */
const settingPost = (path: string, apply: (settings: MemberSettings, context: Context, member: Member) => unknown) =>
  post(path, context => {
    const member = context.requireMember();
    return apply(settingsOf(member), context, member);
  });

function requireOneOf<Value>(value: unknown, values: readonly Value[]): Value {
  if (!values.includes(value as Value)) throw new ApiError(1, 'This is not a choice.');
  return value as Value;
}

export const me = [
  get('/v3/me/getbasicinfo', (context): MemberBasicInfoReply => {
    const member = context.requireMember();
    return {
      memberBasicInfo: basicInfoOf(member),
      memberStanding: statsOf(member).memberStanding,
      unreadAppPushMessageCount: pushMessagesOf(member).length,
      isAnyAdmin: member.isSuperAdmin || member.staffOf.length > 0,
      enableOnlineChat: true,
    };
  }),

  settingPost('/me/requests/changename', (settings, { input }) => {
    const [firstName, lastName] = [String(input.firstName ?? '').trim(), String(input.lastName ?? '').trim()];
    if (!firstName || !lastName) throw new ApiError(1, 'A first and a last name are needed.');
    settings.newName = { firstName, lastName };
  }),
  settingPost('/v3/me/requests/changegender', (settings, { input }) => {
    settings.newGender = {
      gender: requireOneOf(input.gender, ['Male', 'Female']),
      nonBinary: input.nonBinary === true,
    };
  }),
  settingPost('/me/requests/changedob', (settings, { input }) => {
    const date = dayjs(input.dob, 'MM-DD-YYYY', true);
    if (!date.isValid() || date.isAfter(dayjs())) throw new ApiError(1, 'This is not a date of birth.');
    settings.newBirthDate = date.toDate();
  }),
  settingPost('/v3/me/requests/cancelnamechange', settings => {
    settings.newName = undefined;
  }),
  settingPost('/v3/me/requests/cancelgenderchange', settings => {
    settings.newGender = undefined;
  }),
  settingPost('/v3/me/requests/cancelbirthdatechange', settings => {
    settings.newBirthDate = undefined;
  }),
  settingPost('/v3/me/changelanguage', (settings, { input }) => {
    settings.language = requireOneOf(input.language, ['None', 'en', 'zh']);
  }),
  settingPost('/v3/me/changeprofiletype', (settings, { input }) => {
    settings.profileType = requireOneOf(input.profileType, Object.values(PROFILE_VISIBILITY));
  }),
  settingPost('/v3/me/changememberphoto', (_settings, { input }, member) => {
    if (!isUploadedPicture(input.photoUrl)) throw new ApiError(1, 'This picture was not uploaded.');
    member.photo = String(input.photoUrl);
  }),
  /** Blocks the member's sign-in. The member's record stays, because games and teams refer to it. */
  settingPost('/v4/me/deleteme', (_settings, _context, member) => {
    endSessionsOf(member);
    Object.assign(member, { email: `${member.id}@deleted.invalid`, passwordHash: null, cellPhone: '' });
  }),

  get('/v3/me/getnotificationsetting', ({ requireMember }): NotificationSetting => {
    const member = requireMember();
    return { ...settingsOf(member).notifications, enableGameSummary: member.memberships.length > 0 };
  }),
  ...Object.entries(NOTIFICATIONS).map(([path, name]) =>
    settingPost(`/v3/me/${path}`, ({ notifications }) => {
      notifications[name] = !notifications[name];
    }),
  ),
  settingPost('/v3/me/changepushnotificationsetting', ({ notifications }, { input }): ReturnValueOutVo => {
    notifications.allowPushNotification = input.value === true;
    return { returnValue: notifications.allowPushNotification };
  }),
  settingPost('/v3/me/changegameremindersetting', ({ notifications }, { input }) => {
    notifications.allowReminder = input.allowReminder === true;
    if (input.allowReminder) notifications.reminderDays = requireOneOf(input.reminderDays, [0, 1, 2, 3, 4]);
  }),

  post('/v3/me/getvirtualidcard', context => {
    const member = context.requireMember();
    return screenView<VirtualIdCardView>(context, {
      virtualIdCardVm: {
        picture: member.photo,
        name: nameOf(member),
        studentId: member.memberships[0]?.studentId ?? null,
        sidAlias: 'Student ID',
        player: { id: member.id, buildFrom: new URL(context.origin).host },
      },
    });
  }),
  post('/v3/me/getbarcode', context => {
    const member = context.requireMember();
    const { entityId } = context.input;
    const membership = member.memberships.find(({ networkId }) => !entityId || networkId === entityId);
    if (entityId && !membership) throw new ApiError(1, 'You are not a member of this school.');
    const network = networksOf(member).find(({ id }) => id === membership?.networkId);
    return screenView<BarcodeView>(context, {
      isJoinAnySchool: !!network,
      networkId: network?.id ?? '',
      schoolName: network?.name ?? '',
      barcodeVm: {
        picture: member.photo,
        name: nameOf(member),
        birthDay: asDate(member.birthDate),
        barcode: membership?.barcode ?? '',
      },
    });
  }),

  post('/v3/views/mobile/me/getapppushmessages', context =>
    screenView<MessageListView>(context, { messageList: pushMessagesOf(context.requireMember()) }),
  ),
  get('/v3/me/:id/removeapppushmessage', ({ params, requireMember }) => {
    const { readPushIds } = settingsOf(requireMember());
    if (!readPushIds.includes(params.id!)) readPushIds.push(params.id!);
  }),
];
