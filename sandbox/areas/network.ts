import { CODES } from '../../src/core/AppConstants';
import type { NetworkView } from '../../src/screens/network/actions';
import type { ContactInfoView } from '../../src/screens/network/contactInfo/ContactInfoScreen';
import type { FaqView } from '../../src/screens/network/faq/FaqScreen';
import type { NetworkWidget, NetworkWidgetView } from '../../src/screens/network/networkWidget/actions';
import type { AnnouncementsView, AnnouncementVO } from '../../src/screens/network/widgets/announcements/records';
import type {
  CustomGridItem,
  CustomGridItemView,
  CustomGridSetting,
  CustomGridView,
} from '../../src/screens/network/widgets/customGrid/columns';
import { asDate, asTime, db, nameOf, networksOf } from '../db';
import type { Widget } from '../db/records';
import { pdfDocument } from '../pdf';
import { ApiError, type Context, post, publicGet, webPage } from '../router';
import { screenView } from '../screenView';

/** The school's own page, and the pages that its widgets open. */

/** The school that the request names. Without one, the member's primary school, or the guest's chosen school. */
function networkIdOf({ input, member, session }: Context): string {
  if (input.entityId) return input.entityId;
  const own = member ? networksOf(member)[0]?.id : session?.guestNetworkId;
  if (!own) throw new ApiError(CODES.HAVE_NO_JOINED_SCHOOL, 'You have not joined a school yet.');
  return own;
}

/** Links to the demo school's web site lead to the sandbox. */
const withSite = (text: string, origin: string) => text.replaceAll('https://demo.test/', `${origin}/School/`);

const widgetRow = ({ id, type, text, icon, settings }: Widget, origin: string): NetworkWidget => ({
  id,
  type,
  text,
  icon,
  settings: settings && withSite(JSON.stringify(settings), origin),
});

/** Throws if the widget belongs to another school than the one that the request names: only that one is checked. */
function customGridOf(context: Context) {
  const { id } = context.requireViewer(context.input.entityId);
  const widget = db.widgets.get(context.input.widgetId);
  if (widget.networkId !== id) throw new ApiError(CODES.ACCESS_VIOLATION, 'This widget belongs to another school.');
  const grid = db.customGrids.get(widget.id);
  const { titleColumnIndex, columns } = grid;
  const customGridSetting: CustomGridSetting = { titleColumnIndex, customGridColumnSettings: columns };
  return { grid, customGridSetting };
}

export const network = [
  publicGet('/School/handbook', () =>
    webPage(
      'Handbook',
      '<p>Bring your ID card to every game. A team that is ten minutes late loses by forfeit.</p>' +
        '<p>Captains answer for their team. <a href="/School/social">Follow us</a> for last-minute changes.</p>',
    ),
  ),
  publicGet('/School/social', () => webPage('Campus Recreation', '<p>Field B is open again. See you tonight!</p>')),
  publicGet('/School/rules.pdf', () =>
    pdfDocument('House Rules', [
      'Bring your ID card.',
      'Wear shoes with clean, light soles in the gyms.',
      'Put back what you have used.',
      'A field that is closed for rain stays closed until its status changes.',
    ]),
  ),

  post('/v6/views/mobile/network/default', context => {
    const { id, isUseNetworkWidgetEnabled } = context.requireViewer(networkIdOf(context), 1);
    return screenView<NetworkView>(context, { id, isUseNetworkWidgetEnabled });
  }),

  post('/v3/views/mobile/network/networkwidget', context => {
    const { id, name, logo, isMadnessEnabled } = context.requireViewer(networkIdOf(context), 1);
    return screenView<NetworkWidgetView>(context, {
      networkWidgetVm: {
        id,
        name,
        logo,
        backgroundImage: '',
        showSwitchNetwork: (context.member?.memberships.length ?? 0) > 1,
        isMadnessEnabled,
        networkWidgetList: db.widgets
          .where(widget => widget.networkId === id)
          .map(widget => widgetRow(widget, context.origin)),
      },
    });
  }),

  post('/v3/views/mobile/network/contactinfo', context => {
    const { contactInfo } = context.requireViewer(context.input.entityId);
    return screenView<ContactInfoView>(context, { contactInfoVm: contactInfo });
  }),
  post('/v3/views/mobile/network/faq', context => {
    const { faq } = context.requireViewer(context.input.entityId);
    return screenView<FaqView>(context, { faqVm: { faqTitle: faq.title, faqs: faq.entries } });
  }),

  post('/v3/views/mobile/network/widgets/customgrid/home', context => {
    const { grid, customGridSetting } = customGridOf(context);
    const customGridItems = grid.items.map(({ id, values }): CustomGridItem => ({ id, customGridItemDetail: values }));
    return screenView<CustomGridView>(context, {
      customGridHomeVm: { title: grid.title, customGridItems, customGridSetting },
    });
  }),
  post('/v3/views/mobile/network/widgets/customgrid/itemdetail', context => {
    const { grid, customGridSetting } = customGridOf(context);
    const item = grid.items.find(({ id }) => id === context.input.id);
    if (!item) throw new ApiError(1, 'This item does not exist.');
    return screenView<CustomGridItemView>(context, {
      customGridItemSetting: { customGridSetting, customGridItemDetail: item.values },
    });
  }),

  post('/v3/views/mobile/network/widgets/announcements/home', context => {
    const { id: networkId } = context.requireViewer(context.input.entityId);
    const announcementsList = db.announcements
      .where(announcement => announcement.networkId === networkId)
      .map(({ id, posterId, title, detail, postedOn }): AnnouncementVO => {
        const poster = db.members.get(posterId);
        return {
          id,
          annType: 0,
          posterImage: poster.photo,
          posterName: nameOf(poster),
          annTitle: title,
          annDetail: withSite(detail, context.origin),
          dateStr: `${asDate(postedOn)} ${asTime(postedOn)}`,
        };
      });
    return screenView<AnnouncementsView>(context, { announcementsHomeVm: { announcementsList } });
  }),
];
