import { ApiService, type OnFailure, type OnSuccess } from '../api/ApiService';
import { endpoint, get, post } from '../api/endpoint';
import type { SignInReply } from './session';

/** The data with which the live connection of the conversations signs in. */
export interface HubAccess {
  userId: string;
  expiration: string;
  userToken: string;
}

export const DEFAULT_VIEW = '/v3/views/mobile/common/default';

/** The endpoints that `core` itself uses. */
export const CommonService = {
  /** The common screen view, for screens that have no view endpoint of their own. */
  loadDefault: endpoint((entityId: string, entityType: string) => post(DEFAULT_VIEW, { entityId, entityType })),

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

  unregisterAppSubscription: endpoint((supportedThirdPusherType: number | undefined, id: string | undefined) =>
    get('/v3/me/unregisterappsubscription', { supportedThirdPusherType: supportedThirdPusherType ?? 0, id: id ?? '' }),
  ),

  generateSignalrAccessToken: endpoint(() => get<HubAccess>('/v3/me/generatesignalraccesstoken', {})),

  retrieveSession: endpoint(() => get<SignInReply>('/v3/me/retrieveSession', {})),
};
