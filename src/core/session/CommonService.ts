import { ApiService, type OnFailure, type OnSuccess } from '../api/ApiService';
import type { SignInReply } from './session';

/** What the live connection of the conversations asks for. */
export interface HubAccess {
  userId: string;
  expiration: string;
  userToken: string;
}

export const DEFAULT_VIEW = '/v3/views/mobile/common/default';

/** The core's own endpoints. */
export const CommonService = {
  /** The common screen view, for screens that have no view endpoint of their own. */
  loadDefault(entityId: string, entityType: string, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post(DEFAULT_VIEW, { entityId, entityType }, onSuccess, onFailure);
  },

  registerAppSubscription(
    supportedThirdPusherType: number,
    id: string,
    appId: string,
    appType: string,
    onSuccess?: OnSuccess,
    onFailure?: OnFailure,
  ) {
    const device = { supportedThirdPusherType, id, appId, appType };
    ApiService.get('/v4/me/registerappsubscription', device, onSuccess, onFailure);
  },

  unregisterAppSubscription(
    supportedThirdPusherType: number | undefined,
    id: string | undefined,
    onSuccess?: OnSuccess,
    onFailure?: OnFailure,
  ) {
    const device = { supportedThirdPusherType: supportedThirdPusherType ?? 0, id: id ?? '' };
    ApiService.get('/v3/me/unregisterappsubscription', device, onSuccess, onFailure);
  },

  generateSignalrAccessToken(onSuccess: OnSuccess<HubAccess>, onFailure: OnFailure) {
    ApiService.get('/v3/me/generatesignalraccesstoken', {}, onSuccess, onFailure);
  },

  retrieveSession(onSuccess: OnSuccess<SignInReply>, onFailure: OnFailure) {
    ApiService.get('/v3/me/retrieveSession', {}, onSuccess, onFailure);
  },
};
