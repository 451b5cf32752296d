import { endpoint, post } from './api/endpoint';

/** Returns the service call that loads a page's view from `path`. The entity says what the page is about. */
export const viewEndpoint = <View>(path: string) =>
  endpoint((entityId: string | number, entityType: string) => post<View>(path, { entityId, entityType }));
