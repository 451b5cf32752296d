import { endpoint, post } from './api/endpoint';

/** The call that loads a page's view from an endpoint of its own, which is told what the page is about. */
export const viewEndpoint = <View>(path: string) =>
  endpoint((entityId: string | number, entityType: string) => post<View>(path, { entityId, entityType }));
