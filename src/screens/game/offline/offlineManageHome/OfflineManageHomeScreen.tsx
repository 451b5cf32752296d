import { NavigationService } from '@/core/navigation/NavigationService';
import { type RouteName, Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { defineSlice, emptySlice, type Slice, type SliceState } from '@/core/store/slice';
import { t } from '@/i18n';
import { BackgroundTaskService } from '@/offline/BackgroundTaskService';
import { OfflineStorageService } from '@/offline/OfflineStorageService';
import { readAllLatest } from '@/offline/offlineData';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { MenuCard } from '@/ui/components/lists/MenuCard';
import { Content, View } from '@/ui/kit';
import { explainNotDeleted } from '../pendingChanges';

const { app } = Routes;
const TEXTS = 'screens.offline.offlineManageHome';

const open = (route: RouteName) => () => NavigationService.navigateToPage(route);

/** The menu for the games that are stored on this device. */
class OfflineManageHome extends AuthorizedScreen<Slice<SliceState>, { isConnected?: boolean }> {
  readonly routeName = app.offlineManageHome;

  private askToClear = () =>
    showAlert(t(`${TEXTS}.clearAllAlertTitle`), t(`${TEXTS}.clearAllGameAlertContent`), [
      { text: t(`${TEXTS}.cancel`), style: 'cancel' },
      {
        text: t(`${TEXTS}.confirm`),
        onPress: async () => {
          await readAllLatest();
          OfflineStorageService.clearGameData();
          if (!BackgroundTaskService.clearAllTask()) explainNotDeleted();
        },
      },
    ]);

  render() {
    const { isConnected } = this.props;
    return (
      <ScreenFrame title={t(`${TEXTS}.title`)} onBack={isConnected ? this.goBack : undefined}>
        <Content contentContainerStyle={{ padding: 10, gap: 10 }}>
          <MenuCard
            icon="list-outline"
            title={t(`${TEXTS}.viewGameData`)}
            note={t(`${TEXTS}.viewGameDataNote`)}
            onPress={open(app.offlineGameList)}
          />
          {isConnected && (
            <>
              <MenuCard
                icon="cloud-download"
                title={t(`${TEXTS}.downloadGameData`)}
                note={t(`${TEXTS}.downloadGameDataNote`)}
                onPress={open(app.offlineDownloadGame)}
              />
              <MenuCard
                icon="wifi"
                title={t(`${TEXTS}.backOnline`)}
                note={t(`${TEXTS}.backToOnlinePage`)}
                onPress={NavigationService.openStart}
              />
            </>
          )}
          <MenuCard
            icon="pulse"
            title={t(`${TEXTS}.backgroundTaskOverview`)}
            note={t(`${TEXTS}.backgroundTaskOverviewNote`)}
            onPress={open(app.backgroundTaskOverview)}
          />
          <View style={{ height: 10 }} />
          <MenuCard
            icon="trash"
            title={t(`${TEXTS}.clearAllGame`)}
            note={t(`${TEXTS}.clearAllGameNote`)}
            onPress={this.askToClear}
          />
        </Content>
      </ScreenFrame>
    );
  }
}

export const OfflineManageHomeScreen = connectScreen(
  defineSlice(TEXTS, emptySlice(), {}),
  OfflineManageHome,
  ({ isConnected }) => ({ isConnected }),
);
