import { randomUUID } from 'node:crypto';
import type { HubMessageVO } from '../../src/screens/conversation/hubNotices';
import { sessionOf } from '../authTokens';
import { db, nameOf } from '../db';
import type { Member } from '../db/records';
import { type Context, publicGet, publicPost, RawReply, rawJson, toJson } from '../router';
import { conversationOf, dayOf } from './conversation';

/** Notifies devices of events in conversations. Supports the classic SignalR protocol, but only with long polling. */

interface Connection {
  member: Member;
  /** The server's address, as the device knows it. */
  origin: string;
  /** Calls that the device has not confirmed yet. If a poll's reply is lost, the next poll gets them again. */
  pendingCalls: { id: number; call: object }[];
  /** Ends the running poll. */
  endPoll: () => void;
  closing?: NodeJS.Timeout;
}

const POLL_TIMEOUT = 25_000;
/** How long a connection stays open without a poll. */
const DISCONNECT_TIMEOUT = 30_000;
const connections = new Map<string, Connection>();
let lastId = 0;

const unknownConnection = rawJson({ message: 'Unknown connection.' }, 403);

/** Requests to the hub have the member's token in the query, not in a header. */
function memberOf({ input }: Context): Member {
  const member = sessionOf(String(input.userToken), 'hub')?.member;
  if (!member || member.id !== input.userId) throw unknownConnection;
  return member;
}

function connectionOf(context: Context): Connection {
  const connection = connections.get(String(context.input.connectionToken));
  if (!connection || connection.member !== memberOf(context)) throw unknownConnection;
  return connection;
}

/** Each poll names the last call that the device has received. That call and all earlier ones are no longer pending. */
function acknowledgeCalls(context: Context): Connection {
  const connection = connectionOf(context);
  const { messageId, connectionToken } = context.input;
  connection.pendingCalls = connection.pendingCalls.filter(({ id }) => id > Number(messageId));
  clearTimeout(connection.closing);
  connection.closing = setTimeout(
    () => connections.delete(String(connectionToken)),
    POLL_TIMEOUT + DISCONNECT_TIMEOUT,
  ).unref();
  return connection;
}

const pollReply = ({ pendingCalls }: Connection, { input }: Context) =>
  rawJson({ C: `${pendingCalls.at(-1)?.id ?? input.messageId}`, M: pendingCalls.map(({ call }) => call) });

type Notice = Partial<HubMessageVO & { creatorLink: string }>;

/** Sends an event to all other devices of the conversation's members. */
function notifyOthers(from: Connection, conversationId: string, event: string, payload: Notice) {
  const { memberIds } = conversationOf(from.member, conversationId);
  for (const connection of connections.values()) {
    if (connection === from || !memberIds.includes(connection.member.id)) continue;
    const notice: Notice = { conversationId, isFromOthers: connection.member !== from.member, ...payload };
    const text = toJson(notice, connection.origin);
    connection.pendingCalls.push({ id: ++lastId, call: { H: 'ConversationHub', M: event, A: [text] } });
    connection.endPoll();
  }
}

/**
 * The methods that the app can call. They announce a new message only if the sender has written it, and a removal only
 * if the message is gone.
 */
const METHODS: Record<string, (from: Connection, conversationId: string, messageId?: string) => void> = {
  NotifyConversationMessageAdded(from, conversationId, messageId) {
    const sender = from.member;
    const message = db.messages.find(messageId);
    if (message?.senderId !== sender.id || message.conversationId !== conversationId) return;
    const { dateStr, conversationList } = dayOf(message, sender);
    const { createdOn, creatorLink, creatorIcon } = conversationList[0]!;
    notifyOthers(from, conversationId, 'addCoversationMessageToPage', {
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
    if (db.messages.find(messageId)) return;
    notifyOthers(from, conversationId, 'removeCoversationMessageFromPage', { messageId });
  },
  NotifyConversationMessageTyping: (from, conversationId) =>
    notifyOthers(from, conversationId, 'coversationMessageTypingIndicatorPage', { fromUserName: nameOf(from.member) }),
};

export const hub = [
  publicGet('/signalr/negotiate', context => {
    const token = randomUUID();
    connections.set(token, { member: memberOf(context), origin: context.origin, pendingCalls: [], endPoll: () => {} });
    return rawJson({
      Url: '/signalr',
      ConnectionToken: token,
      ConnectionId: token,
      KeepAliveTimeout: null,
      DisconnectTimeout: DISCONNECT_TIMEOUT / 1000,
      ConnectionTimeout: 110,
      TryWebSockets: false,
      ProtocolVersion: '1.5',
      TransportConnectTimeout: 5,
      LongPollDelay: 0,
    });
  }),
  /** Browsers first try server-sent events, which this hub doesn't support. */
  publicGet('/signalr/connect', () => new RawReply('', undefined, 204)),
  publicPost('/signalr/connect', context => {
    connectionOf(context);
    return rawJson({ C: '0', S: 1, M: [] });
  }),
  publicGet('/signalr/start', context => {
    connectionOf(context);
    return rawJson({ Response: 'started' });
  }),
  publicGet('/signalr/ping', () => rawJson({ Response: 'pong' })),
  /** After a short interruption, the device gets at once what it has missed. */
  publicPost('/signalr/reconnect', context => pollReply(acknowledgeCalls(context), context)),
  publicPost('/signalr/poll', async context => {
    const connection = acknowledgeCalls(context);
    if (!connection.pendingCalls.length) {
      await new Promise<void>(resolve => {
        connection.endPoll = resolve;
        setTimeout(resolve, POLL_TIMEOUT).unref();
      });
    }
    return pollReply(connection, context);
  }),
  publicPost('/signalr/send', context => {
    const { M, A, I } = JSON.parse(String(context.input.data));
    METHODS[M]?.(connectionOf(context), ...(A as [string, string?]));
    return rawJson({ I: String(I) });
  }),
  publicPost('/signalr/abort', context => {
    connectionOf(context).endPoll();
    connections.delete(String(context.input.connectionToken));
    return rawJson({});
  }),
];
