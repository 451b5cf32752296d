import { analytics } from '@/platform/analytics';
import { Logger } from '../Logger';
import { storeAdPreference } from '../session/effects';
import { SessionValues } from '../session/SessionValues';
import type { SessionRecord } from '../session/session';
import { isEqual } from '../utils';
import { LOG_LOAD_SCREEN_VIEW_SUCCESS } from './rootIndexScreen';
import { afterAction } from './StoreManager';

const DIMENSIONS = ['network', 'type', 'gender', 'age', 'status', 'admin', 'grad_year', 'sport', 'season'];

/** Every screen's view carries analytics data and what the ads may do: sends the one and keeps the other. */
export function startScreenTracking(): void {
  afterAction((action, store) => {
    if (!action.type.endsWith('loadScreenViewSuccess')) return;
    const { data, type } = action;
    if (!data?.analytics?.dimensions || data.showAds === undefined) {
      Logger.log(`Analytics data is not returned for screen (${type})`);
      return;
    }
    const dimensions = Object.fromEntries(DIMENSIONS.map((name, index) => [name, data.analytics.dimensions[index]]));
    analytics.screenView(data.analytics.uid, type, {
      ...dimensions,
      ads_blokced: '',
      show_ads: String(data.showAds),
    });

    if (data.contentUrl) SessionValues.set('currentContentUrl', data.contentUrl);
    if (data.appVideoUrl) SessionValues.set('appVideoUrl', data.appVideoUrl);
    if (data.adFreeSemesterFee) SessionValues.set('adFreeSemesterFee', data.adFreeSemesterFee);
    keep('showAds', data.showAds);
    keep('isAdminInAnyNetwork', data.isAdminInAnyNetwork);
    keep('promotionalBanner', data.promotionalBanner);
    keep('hideRemoveAdsLink', data.hideRemoveAdsLinkInAppOnly);
    storeAdPreference(data.showAds, data.isAdminInAnyNetwork);
    // Last, so that the root view draws with all of the above.
    store.dispatch({ type: LOG_LOAD_SCREEN_VIEW_SUCCESS, data: action });
  });
}

function keep<Name extends keyof SessionRecord>(name: Name, value: SessionRecord[Name]): void {
  if (!isEqual(value, SessionValues.get(name))) SessionValues.set(name, value);
}
