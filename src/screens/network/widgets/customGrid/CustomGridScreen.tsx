import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { LinkRow } from '@/ui/components/lists/LinkRow';
import { widgetPage } from '../../widgetPage';
import { type CustomGridView, valueIn } from './columns';

const { customGrid } = Routes.app.main.network.widgets;

/** The items of a school's table. The list shows only one column, and a tap opens the whole item. */
export const CustomGridScreen = widgetPage<CustomGridView>({
  routeName: customGrid.self,
  reducerKey: 'screens.network.widgets.customgrid.default',
  path: '/v3/views/mobile/network/widgets/customgrid/home',
  field: 'customGridHomeVm',
  title: grid => (grid ? grid.title : t('screens.network.widgets.customGrid.default.Back')),
  emptyText: 'screens.network.widgets.customGrid.default.NoItems',
  render: ({ customGridItems, customGridSetting }, { networkId, widgetId }) => {
    const titleColumn = customGridSetting?.customGridColumnSettings?.[customGridSetting.titleColumnIndex];
    return (
      !!customGridItems?.length &&
      customGridItems.map(({ id, customGridItemDetail }) => {
        const name = valueIn(customGridItemDetail, titleColumn);
        const open = () => NavigationService.navigateToPage(customGrid.itemDetail, { networkId, widgetId, id, name });
        return <LinkRow key={id} text={name} onPress={open} />;
      })
    );
  },
});
