import { analytics } from '@/platform/analytics';
import { Logger } from '../Logger';
import { SessionActions } from '../session/actions';
import { storeAdPreference } from '../session/effects';
import type { AdFields, SessionRecord } from '../session/session';
import { isEqual } from '../utils';
import { LOG_LOAD_SCREEN_VIEW_SUCCESS } from './rootIndexScreen';
import { afterAction } from './StoreManager';

const DIMENSIONS = ['network', 'type', 'gender', 'age', 'status', 'admin', 'grad_year', 'sport', 'season'];

/** The fields that the server adds to the view of every screen. */
export interface ScreenViewFields extends AdFields {
  analytics: { uid: string; dimensions: string[] };
  contentUrl?: string;
  appVideoUrl?: string;
}

/** When a screen's view has loaded, reports the visit to the analytics service and stores which ads may be shown. */
export function startScreenTracking(): void {
  afterAction((action, store) => {
    if (!action.type.endsWith('loadScreenViewSuccess')) return;
    const { type } = action;
    const data: ScreenViewFields | null | undefined = action.data;
    if (!data?.analytics?.dimensions || data.showAds === undefined) {
      Logger.log(`Analytics data is not returned for screen (${type})`);
      return;
    }
    const dimensions = Object.fromEntries(DIMENSIONS.map((name, index) => [name, data.analytics.dimensions[index]]));
    // A background load isn't another visit.
    const isVisit = !action.start?.isBackground;
    if (isVisit) {
      analytics.screenView(data.analytics.uid, type, {
        ...dimensions,
        ads_blokced: '',
        show_ads: String(data.showAds),
      });
    }

    const { session } = store.getState();
    const values: Partial<SessionRecord> = {
      currentContentUrl: data.contentUrl || session.currentContentUrl,
      appVideoUrl: data.appVideoUrl || session.appVideoUrl,
      adFreeSemesterFee: data.adFreeSemesterFee || session.adFreeSemesterFee,
      showAds: data.showAds,
      isAdminInAnyNetwork: data.isAdminInAnyNetwork,
      promotionalBanner: data.promotionalBanner,
      hideRemoveAdsLink: data.hideRemoveAdsLinkInAppOnly,
    };
    const changedValues = Object.entries(values).filter(
      ([name, value]) => !isEqual(value, session[name as keyof SessionRecord]),
    );
    if (changedValues.length) store.dispatch(SessionActions.valuesChanged(Object.fromEntries(changedValues)));
    storeAdPreference(data.showAds, data.isAdminInAnyNetwork);
    // This comes last, because the root view renders at once and needs the values above.
    if (isVisit) store.dispatch({ type: LOG_LOAD_SCREEN_VIEW_SUCCESS, data: action });
  });
}
