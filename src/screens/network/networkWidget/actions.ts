import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, loading } from '@/core/store/slice';

/** What a widget of a school's grid leads to; any other number leads to the intramurals. */
export const NetworkWidgetType = {
  fitness: 2,
  club: 3,
  feedback: 4,
  facilities: 5,
  schedule: 6,
  announcements: 7,
  message: 8,
  socialWidget: 9,
  weblinkModule: 11,
  leaders: 12,
  contact: 13,
  faq: 14,
  reservation: 15,
  myPayments: 16,
  customGrid: 20,
} as const;

export interface NetworkWidget {
  id: string;
  type: number;
  text: string;
  /** A JSON text, whose keys keep the capital letters that the server gives them. */
  settings?: string | null;
  icon: {
    /** The address of an uploaded picture, or the name of a glyph. */
    logo: string;
    isUploadedImage: boolean;
    backgroundColor: string;
  };
}

export interface NetworkWidgetVm {
  id: string;
  name: string;
  logo?: string;
  backgroundImage?: string | null;
  showSwitchNetwork?: boolean;
  isMadnessEnabled?: boolean;
  networkWidgetList?: NetworkWidget[] | null;
}

const NetworkWidgetService = {
  loadScreenView(
    entityId: string,
    entityType: string,
    onSuccess: OnSuccess<{ networkWidgetVm: NetworkWidgetVm }>,
    onFailure: OnFailure,
  ) {
    ApiService.post('/v3/views/mobile/network/networkwidget', { entityId, entityType }, onSuccess, onFailure);
  },
};

export const networkWidget = defineSlice('screens.network.networkWidget', emptySlice<NetworkWidgetVm>(), {
  loadScreenView: loading(NetworkWidgetService.loadScreenView, {
    args: (entityId, entityType) => ({ entityId, entityType }),
    done: (state, { data }) => ({ ...state, viewModel: data.networkWidgetVm }),
  }),
});
