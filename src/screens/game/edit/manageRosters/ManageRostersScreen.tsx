import { View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { MenuCard } from '@/ui/components/lists/MenuCard';
import { GameEditor } from '../GameEditor';
import { GameEditPage } from '../GameEditPage';
import { gameMenuSlice } from '../gameSlice';

const { game } = Routes.app;
const TEXTS = 'screens.game.manageRosters';

const manageRosters = gameMenuSlice(TEXTS);

/** A menu of the editors for a game's players. */
class ManageRosters extends GameEditor<typeof manageRosters> {
  readonly routeName = game.manageRosters;

  load = () => this.dispatch(manageRosters.actions.loadScreenViewAsync(this.gameRef.gameId, this.gameRef.gameType));

  render() {
    const { viewModel } = this.props.localState;
    const { gameId, gameType } = this.navParams;
    const ways = [
      { icon: 'create', text: 'EditStats', route: game.editStats },
      ...(viewModel?.useJerseyNumbers
        ? [{ icon: 'shirt', text: 'JerseyNumber', route: game.editJerseyNumber } as const]
        : []),
      { icon: 'star', text: 'EditAttendance', route: game.editAttendance },
    ] as const;
    return (
      <GameEditPage
        game={viewModel}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        onRefresh={this.refresh}
        onBack={this.goBack}
      >
        <View style={{ padding: 10, gap: 10 }}>
          {ways.map(({ icon, text, route }) => (
            <MenuCard
              key={text}
              icon={icon}
              title={t(`${TEXTS}.${text}`)}
              note={t(`${TEXTS}.${text}Tips`)}
              onPress={() => NavigationService.navigateToPage(route, { gameId, gameType })}
            />
          ))}
        </View>
      </GameEditPage>
    );
  }
}

export const ManageRostersScreen = connectScreen(manageRosters, ManageRosters);
