import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { type TextKey, t } from '@/i18n';
import { Button, Icon, Text } from '@/ui/kit';
import { type GameHomeVm, openBracket } from './GameHomeView';
import type { GameNavParams } from './records';

const TEXTS = 'screens.game.default';
const SCORE_BUTTONS: Record<number, TextKey | undefined> = {
  1: `${TEXTS}.reportScore`,
  2: `${TEXTS}.disputeScore`,
};
const BUTTON = 44;
const GAP = 8;

/** Buttons that open the playoff's bracket and the score report. The footer covers the end of the page. */
export function GameFooter({ game, viewModel }: { game: GameNavParams; viewModel: GameHomeVm }) {
  const scoreText = SCORE_BUTTONS[viewModel.action];
  if (!viewModel.isPlayoffGame && !scoreText) return null;
  return (
    <View style={styles.footer}>
      {viewModel.isPlayoffGame && (
        <Button full primary onPress={() => openBracket(viewModel)}>
          <Icon name="trophy" />
          <Text numberOfLines={1} style={{ flexShrink: 1 }}>
            {viewModel.playoffsName}
          </Text>
          <Icon name="trophy" />
        </Button>
      )}
      {scoreText && (
        <Button full primary onPress={() => NavigationService.navigateToPage(Routes.app.game.reportScore, game)}>
          {t(scoreText)}
        </Button>
      )}
    </View>
  );
}

/** Empty room at the end of the page, as high as the footer that covers it. */
export const FooterRoom = ({ viewModel: { isPlayoffGame, action } }: { viewModel: GameHomeVm }) => (
  <View style={{ height: (BUTTON + GAP) * (Number(isPlayoffGame) + Number(action in SCORE_BUTTONS)) + GAP }} />
);

const styles = StyleSheet.create({
  footer: { position: 'absolute', left: 0, right: 0, bottom: 0, padding: GAP, gap: GAP, backgroundColor: '#fff' },
});
