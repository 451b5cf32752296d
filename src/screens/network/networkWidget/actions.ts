import { SCHOOL_WIDGETS } from '@/core/shownSchool';
import { defineBroadcast } from '@/core/store/broadcast';
import { defineSlice, emptySlice, query } from '@/core/store/slice';
import { viewEndpoint } from '@/core/viewEndpoint';

/** The types of widgets, by what they open. A widget of any other type opens the intramural home. */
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
  /** JSON text. Its keys begin with capital letters, as in `OpenInBrowser`. */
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

export interface NetworkWidgetView {
  networkWidgetVm: NetworkWidgetVm;
}

const NetworkWidgetService = {
  loadScreenView: viewEndpoint<NetworkWidgetView>(SCHOOL_WIDGETS),
};

/** Sent when a school's widgets have loaded. The Network tab stores them, to show them again at once. */
export const widgetsLoaded = defineBroadcast<NetworkWidgetVm>('widgetsLoaded');

export const networkWidget = defineSlice('screens.network.networkWidget', emptySlice<NetworkWidgetVm>(), {
  loadScreenView: query(NetworkWidgetService.loadScreenView, {
    done: (state, { data }) => ({ ...state, viewModel: data.networkWidgetVm }),
    broadcast: ({ data }) => widgetsLoaded(data.networkWidgetVm),
  }),
});
