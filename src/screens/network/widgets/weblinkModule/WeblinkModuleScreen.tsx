import { setStringAsync } from 'expo-clipboard';
import { createRef } from 'react';
import { AdsUnit } from '@/ads/AdsUnit';
import { Routes } from '@/core/navigation/Routes';
import { PublicScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { defineSlice, emptySlice } from '@/core/store/slice';
import { t } from '@/i18n';
import { openExternal } from '@/platform/openExternal';
import { BulletinBoard } from '@/ui/components/dialog/BulletinBoard';
import { HeaderButton } from '@/ui/components/frame/PageHeader';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import type { NavigationState, WebViewHandle } from '@/ui/components/html/page';
import { WebPage } from '@/ui/components/html/WebPage';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { isPdf, webAddressOf } from './address';
import { HistoryBar } from './HistoryBar';
import { PdfView } from './PdfView';

const weblink = defineSlice('screens.network.widgets.weblinkmodule.default', emptySlice(), {});

interface PageState {
  canGoBack: boolean;
  canGoForward: boolean;
}

/** A web page or a document inside the app. */
class WeblinkModuleDefault extends PublicScreen<typeof weblink, object, PageState> {
  readonly routeName = Routes.app.main.network.widgets.weblinkModule.self;
  state: PageState = { canGoBack: false, canGoForward: false };
  private readonly page = createRef<WebViewHandle>();
  private readonly board = createRef<BulletinBoard>();

  private updateHistoryButtons = ({ canGoBack, canGoForward }: NavigationState) =>
    this.setState({ canGoBack, canGoForward });

  private get options() {
    const { url } = this.navParams;
    const openInBrowser = {
      icon: 'browsers',
      iconSize: 38,
      text: t('screens.network.widgets.weblinkmodule.default.OpenInBrowser'),
      action: () => openExternal(webAddressOf(url) ?? url),
    };
    return [
      ...(url && !isPdf(url) ? [openInBrowser] : []),
      {
        icon: 'link',
        iconSize: 38,
        text: t('screens.network.widgets.weblinkmodule.default.CopyLink'),
        action: () => setStringAsync(url ?? ''),
      },
      {
        icon: 'refresh',
        iconSize: 38,
        text: t('screens.network.widgets.weblinkmodule.default.RefreshPage'),
        action: () => this.page.current?.reload(),
      },
    ];
  }

  private renderPage(address?: string) {
    if (!address) return <EmptyState text={t('screens.network.widgets.weblinkmodule.default.noWebLink')} />;
    if (isPdf(address)) return <PdfView url={address} />;
    return <WebPage ref={this.page} uri={address} onNavigationStateChange={this.updateHistoryButtons} />;
  }

  render() {
    const { title, url } = this.navParams;
    const { canGoBack, canGoForward } = this.state;
    const address = webAddressOf(url);
    return (
      <ScreenFrame
        title={title || t('screens.network.widgets.weblinkmodule.default.weblink')}
        onBack={this.goBack}
        right={
          <HeaderButton
            icon="ellipsis-horizontal"
            label={t('components.frame.menu')}
            onPress={() => this.board.current?.show()}
          />
        }
        footer={<AdsUnit />}
      >
        {this.renderPage(address)}
        {address && (
          <HistoryBar
            onBack={canGoBack ? () => this.page.current?.onBack() : undefined}
            onForward={canGoForward ? () => this.page.current?.onForward() : undefined}
          />
        )}
        <BulletinBoard ref={this.board} optionList={this.options} maxItemPerRow={3} />
      </ScreenFrame>
    );
  }
}

export const WeblinkModuleScreen = connectScreen(weblink, WeblinkModuleDefault);
