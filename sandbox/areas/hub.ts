import { randomUUID } from 'node:crypto';
import type { HubMessageVO } from '../../src/screens/conversation/hubNotices';
import { type Context, page, pageForm, RawReply, rawJson, toJson } from '../router';
import { nameOf, school } from '../school';
import type { Member } from '../school/records';
import { sessionOf } from '../sessions';
import { conversationOf, dayOf } from './conversation';

/** The live hub of the conversations. It speaks the classic SignalR protocol, by long polling alone. */

interface Connection {
  member: Member;
  /** The address by which the device knows the server. */
  origin: string;
  /** What the device has not confirmed yet: a poll whose answer gets lost brings it again. */
  waiting: { id: number; call: object }[];
  /** Ends the poll that is under way. */
  answer: () => void;
  closing?: NodeJS.Timeout;
}

const POLL = 25_000;
/** How long a connection may stay without one. */
const ABSENCE = 30_000;
const connections = new Map<string, Connection>();
let lastId = 0;

const refused = rawJson({ message: 'Unknown connection.' }, 403);

/** Calls of the hub name their member by a token in the query. */
function memberOf({ input }: Context): Member {
  const member = sessionOf(String(input.userToken), 'hub')?.member;
  if (!member || member.id !== input.userId) throw refused;
  return member;
}

function connectionOf(context: Context): Connection {
  const connection = connections.get(String(context.input.connectionToken));
  if (!connection || connection.member !== memberOf(context)) throw refused;
  return connection;
}

/** A device that asks on names the last call that it has received. */
function connectionAfterCall(context: Context): Connection {
  const connection = connectionOf(context);
  const { messageId, connectionToken } = context.input;
  connection.waiting = connection.waiting.filter(({ id }) => id > Number(messageId));
  clearTimeout(connection.closing);
  connection.closing = setTimeout(() => connections.delete(String(connectionToken)), POLL + ABSENCE).unref();
  return connection;
}

const callsFor = ({ waiting }: Connection, { input }: Context) =>
  rawJson({ C: `${waiting.at(-1)?.id ?? input.messageId}`, M: waiting.map(({ call }) => call) });

type Notice = Partial<HubMessageVO & { creatorLink: string }>;

/** Calls an event of the hub on every other device of the conversation's members. */
function tellOthers(from: Connection, conversationId: string, event: string, payload: Notice) {
  const { memberIds } = conversationOf(from.member, conversationId);
  for (const connection of connections.values()) {
    if (connection === from || !memberIds.includes(connection.member.id)) continue;
    const notice: Notice = { conversationId, isFromOthers: connection.member !== from.member, ...payload };
    const text = toJson(notice, connection.origin);
    connection.waiting.push({ id: ++lastId, call: { H: 'ConversationHub', M: event, A: [text] } });
    connection.answer();
  }
}

/** What the app calls on the hub. Only what the sender has really done is passed on. */
const METHODS: Record<string, (from: Connection, conversationId: string, messageId?: string) => void> = {
  NotifyConversationMessageAdded(from, conversationId, messageId) {
    const sender = from.member;
    const message = school.messages.find(messageId);
    if (message?.senderId !== sender.id || message.conversationId !== conversationId) return;
    const { dateStr, conversationList } = dayOf(message, sender);
    const { createdOn, creatorLink, creatorIcon } = conversationList[0]!;
    tellOthers(from, conversationId, 'addCoversationMessageToPage', {
      messageId: String(message.id),
      message: message.text,
      dateStr,
      createdOn,
      creatorLink,
      fromUserId: sender.id,
      fromUserName: nameOf(sender),
      fromUserIcon: creatorIcon,
    });
  },
  NotifyConversationMessageRemoved(from, conversationId, messageId) {
    if (school.messages.find(messageId)) return;
    tellOthers(from, conversationId, 'removeCoversationMessageFromPage', { messageId });
  },
  NotifyConversationMessageTyping: (from, conversationId) =>
    tellOthers(from, conversationId, 'coversationMessageTypingIndicatorPage', { fromUserName: nameOf(from.member) }),
};

export const hub = [
  page('/signalr/negotiate', context => {
    const token = randomUUID();
    connections.set(token, { member: memberOf(context), origin: context.origin, waiting: [], answer: () => {} });
    return rawJson({
      Url: '/signalr',
      ConnectionToken: token,
      ConnectionId: token,
      KeepAliveTimeout: null,
      DisconnectTimeout: ABSENCE / 1000,
      ConnectionTimeout: 110,
      TryWebSockets: false,
      ProtocolVersion: '1.5',
      TransportConnectTimeout: 5,
      LongPollDelay: 0,
    });
  }),
  /** Browsers first ask for a stream of events, which there is none of here. */
  page('/signalr/connect', () => new RawReply('', undefined, 204)),
  pageForm('/signalr/connect', context => {
    connectionOf(context);
    return rawJson({ C: '0', S: 1, M: [] });
  }),
  page('/signalr/start', context => {
    connectionOf(context);
    return rawJson({ Response: 'started' });
  }),
  page('/signalr/ping', () => rawJson({ Response: 'pong' })),
  /** After a short drop the connection goes on where it was, at once. */
  pageForm('/signalr/reconnect', context => callsFor(connectionAfterCall(context), context)),
  pageForm('/signalr/poll', async context => {
    const connection = connectionAfterCall(context);
    if (!connection.waiting.length) {
      await new Promise<void>(resolve => {
        connection.answer = resolve;
        setTimeout(resolve, POLL).unref();
      });
    }
    return callsFor(connection, context);
  }),
  pageForm('/signalr/send', context => {
    const { M, A, I } = JSON.parse(String(context.input.data));
    METHODS[M]?.(connectionOf(context), ...(A as [string, string?]));
    return rawJson({ I: String(I) });
  }),
  pageForm('/signalr/abort', context => {
    connectionOf(context).answer();
    connections.delete(String(context.input.connectionToken));
    return rawJson({});
  }),
];
