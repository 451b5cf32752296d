import { reportSurvey } from '@/ads/adFreeSurvey';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, operation } from '@/core/store/slice';

export interface MemberDefaultVm {
  id?: string;
  networkId?: string;
  isUseNetworkWidgetEnabled?: boolean;
}

const MemberDefaultService = {
  loadScreenView(
    entityId: string,
    entityType: string,
    networkId: string,
    onSuccess: OnSuccess<MemberDefaultVm>,
    onFailure: OnFailure,
  ) {
    ApiService.post('v3/views/mobile/members/default', { entityId, entityType, networkId }, onSuccess, onFailure);
  },
};

const prefix = 'screens.member.default';

export const memberDefault = defineSlice(
  prefix,
  { ...emptySlice(), showWelcomeModal: false },
  {
    loadScreenView: operation(MemberDefaultService.loadScreenView, { isQuery: true }),
    finishSurvey: operation(reportSurvey),
  },
  { [`${prefix}.updateShowWelcomeModal`]: (state, { showWelcomeModal }) => ({ ...state, showWelcomeModal }) },
);

export const updateShowWelcomeModal = (showWelcomeModal: boolean) => ({
  type: `${prefix}.updateShowWelcomeModal`,
  showWelcomeModal,
});
