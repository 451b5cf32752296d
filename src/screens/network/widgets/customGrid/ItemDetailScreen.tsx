import { Routes } from '@/core/navigation/Routes';
import { formatToHtmlString } from '@/core/utils';
import { t } from '@/i18n';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { Text } from '@/ui/kit';
import { widgetPage } from '../../widgetPage';
import { Section } from '../Section';
import { type CustomGridItemView, valueIn } from './columns';

/** One item of a school's table. Shows all columns that have a value. */
export const ItemDetailScreen = widgetPage<CustomGridItemView>({
  routeName: Routes.app.main.network.widgets.customGrid.itemDetail,
  reducerKey: 'screens.network.widgets.customgrid.itemdetail',
  path: '/v3/views/mobile/network/widgets/customgrid/itemdetail',
  field: 'customGridItemSetting',
  title: (item, { name }) => (item ? name : t('screens.network.widgets.customGrid.itemDetail.Back')),
  emptyText: 'screens.network.widgets.customGrid.itemDetail.noResult',
  render: ({ customGridSetting, customGridItemDetail }) => {
    const columns = customGridSetting?.customGridColumnSettings;
    return (
      !!columns?.length &&
      columns.map(column => {
        const value = valueIn(customGridItemDetail, column);
        return (
          !!value && (
            <Section key={column.id} title={column.name}>
              {column.contentType === 0 ? (
                <Text numberOfLines={1} style={{ flex: 1 }}>
                  {value}
                </Text>
              ) : (
                <AutoHeightWebView source={{ html: formatToHtmlString(value) }} containerStyle={{ flex: 1 }} />
              )}
            </Section>
          )
        );
      })
    );
  },
});
