import type { NavParams } from '../navigation/NavigationService';
import type { ParamsOf } from '../navigation/pageParams';
import { type RouteName, Routes } from '../navigation/Routes';

export const PushMessageType = { CONVERSATION: 1, MESSAGE_CENTER: 4, TEAM_CHALLENGE: 5 } as const;

/** The server's data in a notification. */
export interface PushPayload {
  type?: number;
  extraData?: Record<string, any> | null;
}

const CHALLENGE_RECEIVED = 1;
const { app } = Routes;

type Page = [RouteName, NavParams?];
const page = <Route extends RouteName>(route: Route, ...[navParams]: ParamsOf<Route>): Page => [route, navParams];

/**
 * The page that a tapped notification opens. Types without a page of their own are requests, so the list of pending
 * requests opens.
 */
export function pageOfPush(push?: PushPayload | null): Page | undefined {
  if (!push?.extraData) return [app.me.pendingRequests];
  const { id, networkId, messageHistoryId, initiatorTeamId, acceptorTeamId } = push.extraData;
  switch (push.type) {
    case PushMessageType.CONVERSATION:
      return page(app.conversation.chat, { conversationId: id });
    case PushMessageType.MESSAGE_CENTER:
      return page(app.main.network.viewMcMessage, { networkId, messageHistoryId });
    case PushMessageType.TEAM_CHALLENGE: {
      const challenge = { action: CHALLENGE_RECEIVED, challengeId: id, initiatorTeamId, acceptorTeamId };
      return id > 0 ? page(app.team.challengeTeam, challenge) : undefined;
    }
    default:
      return [app.me.pendingRequests];
  }
}
