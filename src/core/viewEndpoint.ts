import { ApiService, type OnFailure, type OnSuccess } from './api/ApiService';

/** The call that loads a page's view from an endpoint of its own, which is told what the page is about. */
export const viewEndpoint =
  <View>(path: string) =>
  (entityId: string | number, entityType: string, onSuccess: OnSuccess<View>, onFailure: OnFailure): void =>
    ApiService.post(path, { entityId, entityType }, onSuccess, onFailure);
