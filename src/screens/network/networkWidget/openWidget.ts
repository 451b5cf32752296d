import { AppConfig } from '@/core/AppConfig';
import { NavigationService } from '@/core/navigation/NavigationService';
import { openLinkedPage } from '@/core/navigation/openLinkedPage';
import type { RouteWith, WidgetNavParams } from '@/core/navigation/pageParams';
import { Routes } from '@/core/navigation/Routes';
import { DisplayViewType } from '@/core/shownSchool';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { openExternal } from '@/platform/openExternal';
import { type NetworkWidget, NetworkWidgetType } from './actions';

const { app } = Routes;
const { network } = app.main;

interface WidgetSettings {
  Title?: string;
  Url?: string;
  OpenInBrowser?: boolean;
}

/** Returns an empty record if the settings can't be read. */
function settingsOf({ settings }: NetworkWidget): WidgetSettings {
  try {
    const { Url, ...others } = JSON.parse(settings ?? '') ?? {};
    return { ...others, Url: Url?.trim() };
  } catch {
    return {};
  }
}

type ShowHome = (displayViewType: DisplayViewType, selectedTab?: string) => void;
type WidgetOpener = (widget: NetworkWidget, networkId: string, showHome: ShowHome) => void;

const openHome =
  (displayViewType: DisplayViewType, selectedTab?: string): WidgetOpener =>
  (_widget, _networkId, showHome) =>
    showHome(displayViewType, selectedTab);

/** `openWidgetPage` opens a page that belongs to one widget, `openSchoolPage` one that belongs to the whole school. */
const openWidgetPage =
  (route: RouteWith<WidgetNavParams>): WidgetOpener =>
  ({ id }, networkId) =>
    NavigationService.navigateToPage(route, { networkId, widgetId: id });
const openSchoolPage =
  (route: RouteWith<WidgetNavParams>): WidgetOpener =>
  (_widget, networkId) =>
    NavigationService.navigateToPage(route, { networkId });

function openSocialPage(widget: NetworkWidget): void {
  const { Url } = settingsOf(widget);
  const text = t('screens.network.networkWidget.noSettingUrl');
  if (Url) openLinkedPage({ url: Url, openInBrowser: true });
  else ToastHelper.danger({ text, position: 'center' });
}

function openWebLink(widget: NetworkWidget): void {
  const { Title, Url, OpenInBrowser } = settingsOf(widget);
  openLinkedPage({ title: Title, url: Url, openInBrowser: OpenInBrowser });
}

const WIDGET_OPENERS: Partial<Record<number, WidgetOpener>> = {
  [NetworkWidgetType.fitness]: openHome(DisplayViewType.Fitness),
  [NetworkWidgetType.club]: openHome(DisplayViewType.Club),
  [NetworkWidgetType.reservation]: openHome(DisplayViewType.Reservation),
  [NetworkWidgetType.facilities]: openHome(DisplayViewType.Intramural, 'facilities'),
  [NetworkWidgetType.schedule]: openHome(DisplayViewType.Intramural, 'schedule'),
  [NetworkWidgetType.leaders]: openHome(DisplayViewType.Intramural, 'leaders'),
  [NetworkWidgetType.announcements]: openWidgetPage(network.widgets.announcements.self),
  [NetworkWidgetType.customGrid]: openWidgetPage(network.widgets.customGrid.self),
  [NetworkWidgetType.contact]: openSchoolPage(network.contactInfo),
  [NetworkWidgetType.faq]: openSchoolPage(network.faq),
  [NetworkWidgetType.message]: () => NavigationService.navigateToPage(app.conversation.list),
  [NetworkWidgetType.myPayments]: () => NavigationService.navigateToPage(app.me.myPayPackages),
  [NetworkWidgetType.feedback]: () => openExternal(`${AppConfig.SITE_BASE}/MobileApp/LiveChat.aspx`),
  [NetworkWidgetType.socialWidget]: openSocialPage,
  [NetworkWidgetType.weblinkModule]: openWebLink,
};

/** Called when the user taps a widget. `showHome` replaces the grid with one of the school's homes. */
export const openWidget: WidgetOpener = (widget, ...rest) =>
  (WIDGET_OPENERS[widget.type] ?? openHome(DisplayViewType.Intramural))(widget, ...rest);
