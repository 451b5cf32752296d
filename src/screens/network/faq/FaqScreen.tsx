import { Routes } from '@/core/navigation/Routes';
import { formatToHtmlString } from '@/core/utils';
import { t } from '@/i18n';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { Card, ListItem, Text, View } from '@/ui/kit';
import { widgetPage } from '../widgetPage';

interface FaqVm {
  faqTitle: string;
  /** If the rank is 0, the entry is numbered by its position in the list. */
  faqs: { rank: number; question: string | null; answer: string | null }[] | null;
}

export interface FaqView {
  faqVm: FaqVm;
}

/** The school's questions and answers. */
export const FaqScreen = widgetPage<FaqView>({
  routeName: Routes.app.main.network.faq,
  reducerKey: 'screens.network.faq',
  path: '/v3/views/mobile/network/faq',
  field: 'faqVm',
  title: faq => faq?.faqTitle || t('screens.network.faq.Faq'),
  emptyText: 'screens.network.faq.NoFaq',
  render: ({ faqs }) =>
    !!faqs?.length &&
    faqs.map(({ rank, question, answer }, index) => (
      <View key={index}>
        <ListItem itemDividerAutoHeight>
          <Text strong style={{ flex: 1 }}>{`#${rank || index + 1} ${question ?? ''}`}</Text>
        </ListItem>
        <Card transparent HVpaddingXS>
          <AutoHeightWebView source={{ html: formatToHtmlString(answer ?? '') }} />
        </Card>
      </View>
    )),
});
