import type { ReactNode } from 'react';
import { AdsUnit } from '@/ads/AdsUnit';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { endpoint, post } from '@/core/api/endpoint';
import type { RouteWith, WidgetNavParams } from '@/core/navigation/pageParams';
import { PublicScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { defineSlice, emptySlice, query } from '@/core/store/slice';
import { type TextKey, t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Content } from '@/ui/kit';

/** `View` is the type of the reply, whose only field is the view model. */
interface WidgetPage<View, ViewModel = View[keyof View]> {
  routeName: RouteWith<WidgetNavParams>;
  reducerKey: string;
  path: string;
  field: keyof View;
  /** `viewModel` is null until the page has loaded. */
  title: (viewModel: Partial<ViewModel> | null, params: WidgetNavParams) => string | undefined;
  emptyText: TextKey;
  /** Returns nothing if there is no content. The page then shows `emptyText`. */
  render: (viewModel: Partial<ViewModel>, params: WidgetNavParams) => ReactNode;
}

/** Makes a page that a school's widget opens. The page loads one view model and shows it. */
export function widgetPage<View>({ routeName, reducerKey, path, field, ...page }: WidgetPage<View>) {
  const slice = defineSlice(reducerKey, emptySlice<Partial<View[keyof View]>>(), {
    loadScreenView: query(
      endpoint((input: Record<string, unknown>) => post<View>(path, input)),
      {
        done: (state, { data }) => ({ ...state, viewModel: data[field] ?? {} }),
      },
    ),
  });

  class Page extends PublicScreen<typeof slice> {
    readonly routeName = routeName;

    load = () => {
      const { networkId, widgetId, id } = this.navParams;
      const input = { entityId: networkId, entityType: ENTITY_TYPE.NETWORK, widgetId, id };
      this.dispatch(slice.actions.loadScreenViewAsync(input));
    };

    render() {
      const { viewModel } = this.props.localState;
      return (
        <ScreenFrame
          title={page.title(viewModel, this.navParams)}
          onBack={this.goBack}
          loading={this.progress('loadScreenView')}
          onRetry={this.load}
          footer={viewModel && <AdsUnit />}
        >
          {viewModel && (
            <Content grayBg contentContainerStyle={{ flexGrow: 1 }}>
              {page.render(viewModel, this.navParams) || <EmptyState text={t(page.emptyText)} />}
            </Content>
          )}
        </ScreenFrame>
      );
    }
  }
  return connectScreen(slice, Page);
}
