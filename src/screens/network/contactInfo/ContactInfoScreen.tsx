import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { ListItem, Text } from '@/ui/kit';
import { widgetPage } from '../widgetPage';

export interface ContactInfoView {
  contactInfoVm: { title: string; content: string };
}

/** The school's contact information, as plain text. */
export const ContactInfoScreen = widgetPage<ContactInfoView>({
  routeName: Routes.app.main.network.contactInfo,
  reducerKey: 'screens.network.contactInfo',
  path: '/v3/views/mobile/network/contactinfo',
  field: 'contactInfoVm',
  title: contact => contact?.title || t('screens.network.contactInfo.ContactInfo'),
  emptyText: 'screens.network.contactInfo.NoContactInfo',
  render: ({ content }) =>
    content && (
      <ListItem noBorder>
        <Text muted style={{ flex: 1, lineHeight: 22 }}>
          {content}
        </Text>
      </ListItem>
    ),
});
