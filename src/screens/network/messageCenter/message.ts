import dayjs from 'dayjs';
import { readBody, writeBody } from '../messageBody';
import { excludedIds } from '../recipients';
import { nextQuarter } from '../sendTime';
import type { DistributionList, MessageCenterVm } from './actions';
import type { RecipientItem } from './recipients/records';

/** An uploaded image: its web address, and its path on the server until a sent or kept message needs it there. */
export interface PostedPhoto {
  path: string;
  serverPath?: string;
}

export const CHANNELS = [
  { name: 'sendEmail', enabledBy: 'enableEmail', text: 'Email', icon: 'mail' },
  { name: 'sendText', enabledBy: 'enableText', text: 'Text', icon: 'chatbox-ellipses' },
  { name: 'sendTwitter', enabledBy: 'enableTwitter', text: 'Twitter', icon: 'logo-twitter' },
  { name: 'sendPushNotification', enabledBy: 'enablePushNotification', text: 'Notification', icon: 'megaphone' },
] as const;
export type Channel = (typeof CHANNELS)[number];

/** The message as it is being written. */
export interface Message extends Record<Channel['name'], boolean> {
  replyTo: string;
  recipients: RecipientItem[];
  /** Members whom the groups would reach, and who shall not get the message. */
  excluded: string[];
  subject: string;
  body: string;
  photos: PostedPhoto[];
  isScheduled: boolean;
  sendTime: string;
}

/** A new message, or the draft that was opened. */
export function messageOf(vm: MessageCenterVm | null): Message {
  const { text, images } = readBody(vm?.isDraft ? vm.body : '');
  return {
    replyTo: vm?.replyToList?.[0] ?? '',
    recipients: vm?.recipientList ?? [],
    excluded: excludedIds(vm?.excludedMembers),
    subject: (vm?.isDraft && vm.subject) || '',
    body: text,
    photos: images.map(path => ({ path })),
    isScheduled: false,
    sendTime: nextQuarter().toISOString(),
    sendEmail: true,
    sendText: false,
    sendTwitter: false,
    sendPushNotification: true,
  };
}

/** The images once a message with this body has gone out or is kept: it needs its own on the server. */
export const keepPhotos = (photos: PostedPhoto[], body: string): PostedPhoto[] =>
  photos.map(({ path, serverPath }) => (body.includes(`"${path}"`) ? { path } : { path, serverPath }));

/** What is sent of a message, whether it goes out or is kept as a draft. */
export function eventOf(message: Message, schoolID: string, messagehistoryID: string, filters: object) {
  const sendTime = dayjs(message.sendTime);
  return {
    schoolID,
    messagehistoryID,
    filters,
    ...Object.fromEntries(CHANNELS.map(({ name }) => [name, message[name]])),
    sendFacebook: false,
    isScheduled: message.isScheduled,
    scheduledDate: sendTime.format('YYYY-MM-DD'),
    scheduledTime: sendTime.format('HH:mm:ss A'),
    subject: message.subject,
    messageBody: writeBody(
      message.body,
      message.photos.map(({ path }) => path),
    ),
    replyTo: message.replyTo,
    recipientsList: message.recipients,
    excludedMembers: message.excluded.join(),
    facebookAccessToken: '',
    selectedFacebookAccountIds: '',
    facebookMessageText: '',
    schoolUrl: '',
    attachmentList: [],
  };
}

export const listOf = ({ recipients, excluded }: Message, schoolID: string, name: string) => ({
  schoolID,
  distributionListVO: { schoolID, name, excludedMembers: excluded.join(), distrList: recipients },
});

/** The entry that stands for no list. */
const NO_LIST = '--';
export const isList = (list?: DistributionList): list is DistributionList => !!list && list.id !== NO_LIST;
