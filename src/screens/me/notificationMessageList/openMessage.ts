import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { PushMessageType, pageOfPush } from '@/core/push/pageOfPush';
import type { AppPushMessage } from './actions';

const WITH_PAGE: number[] = Object.values(PushMessageType);

function parse(text: string): Record<string, any> | undefined {
  try {
    return JSON.parse(text) ?? undefined;
  } catch {
    return undefined;
  }
}

/**
 * Opens the page that the message is about. A message without such a page is about a request, so the list of requests
 * opens.
 */
export function openMessage({ type, extraData }: AppPushMessage): void {
  const data = WITH_PAGE.includes(type) ? parse(extraData) : undefined;
  const page = data && pageOfPush({ type, extraData: data });
  NavigationService.navigateToPage(...(page ?? ([Routes.app.me.pendingRequests] as const)));
}
