import { randomUUID } from 'node:crypto';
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
  /** What the next poll takes along. */
  waiting: object[];
  /** Ends the poll that is under way. */
  answer: () => void;
  closing?: NodeJS.Timeout;
}

const POLL = 25_000;
/** How long a connection may stay without a poll. */
const ABSENCE = 30_000;
const connections = new Map<string, Connection>();
let cursor = 0;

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

/** Calls an event of the hub on every device of the conversation's other members. */
function tellOthers(conversationId: string, sender: Member, event: string, payload: object) {
  const { memberIds } = conversationOf(sender, conversationId);
  for (const connection of connections.values()) {
    if (connection.member === sender || !memberIds.includes(connection.member.id)) continue;
    const text = toJson({ conversationId, ...payload }, connection.origin);
    connection.waiting.push({ H: 'ConversationHub', M: event, A: [text] });
    connection.answer();
  }
}

/** What the app calls on the hub. Only what the sender has really done is passed on. */
const METHODS: Record<string, (sender: Member, conversationId: string, messageId?: string) => void> = {
  NotifyConversationMessageAdded(sender, conversationId, messageId) {
    const message = school.messages.find(messageId);
    if (message?.senderId !== sender.id || message.conversationId !== conversationId) return;
    const { dateStr, conversationList } = dayOf(message, sender);
    const { createdOn, creatorLink, creatorIcon } = conversationList[0]!;
    tellOthers(conversationId, sender, 'addCoversationMessageToPage', {
      messageId: String(message.id),
      message: message.text,
      dateStr,
      createdOn,
      creatorLink,
      fromUserId: sender.id,
      fromUserName: nameOf(sender),
      fromUserIcon: creatorIcon,
      isFromOthers: true,
    });
  },
  NotifyConversationMessageRemoved(sender, conversationId, messageId) {
    if (school.messages.find(messageId)) return;
    tellOthers(conversationId, sender, 'removeCoversationMessageFromPage', { messageId, isFromOthers: true });
  },
  NotifyConversationMessageTyping: (sender, conversationId) =>
    tellOthers(conversationId, sender, 'coversationMessageTypingIndicatorPage', { fromUserName: nameOf(sender) }),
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
    return rawJson({ C: `${++cursor}`, S: 1, M: [] });
  }),
  page('/signalr/start', context => {
    connectionOf(context);
    return rawJson({ Response: 'started' });
  }),
  page('/signalr/ping', () => rawJson({ Response: 'pong' })),
  /** After a short drop the connection goes on where it was, at once. */
  pageForm('/signalr/reconnect', context => rawJson({ C: `${++cursor}`, M: connectionOf(context).waiting.splice(0) })),
  pageForm('/signalr/poll', async context => {
    const connection = connectionOf(context);
    const token = String(context.input.connectionToken);
    clearTimeout(connection.closing);
    if (!connection.waiting.length) {
      await new Promise<void>(resolve => {
        connection.answer = resolve;
        setTimeout(resolve, POLL).unref();
      });
    }
    connection.closing = setTimeout(() => connections.delete(token), ABSENCE).unref();
    return rawJson({ C: `${++cursor}`, M: connection.waiting.splice(0) });
  }),
  pageForm('/signalr/send', context => {
    const { M, A, I } = JSON.parse(String(context.input.data));
    METHODS[M]?.(connectionOf(context).member, ...(A as [string, string?]));
    return rawJson({ I: String(I) });
  }),
  pageForm('/signalr/abort', context => {
    connectionOf(context).answer();
    connections.delete(String(context.input.connectionToken));
    return rawJson({});
  }),
];
