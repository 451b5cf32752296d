import dayjs from 'dayjs';
import { StyleSheet } from 'react-native';
import { showAlert } from '@/core/prompts';
import { memberName } from '@/core/utils';
import { t } from '@/i18n';
import { BackgroundTaskService } from '@/offline/BackgroundTaskService';
import type { GameRef } from '@/offline/gameKeys';
import { refreshGame } from '@/offline/gameServices';
import { findRefusedCall } from '@/offline/refusedCalls';
import { Icon, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

const TEXTS = 'screens.game.refusedEdit';

/**
 * A notice that the server refuses an edit of the game. A tap shows whether other edits wait for it, and offers to
 * delete it.
 */
export function RefusedEdit({ game }: { game: GameRef }) {
  const refused = findRefusedCall(game.gameId, game.gameType);
  if (!refused) return null;
  const { task, reason, isAlone, player } = refused;
  const about = { time: dayjs(task.addedTime).format('h:mm A'), reason };
  const text = player
    ? t(`${TEXTS}.checkInNotice`, { ...about, name: memberName(player) })
    : t(`${TEXTS}.notice`, about);
  const drop = () => {
    BackgroundTaskService.discardCall(task);
    refreshGame(game);
  };
  const ask = () =>
    showAlert('', `${text}\n\n${t(`${TEXTS}.${isAlone ? 'waitsAlone' : 'othersWait'}`)}`, [
      { text: t(`${TEXTS}.keep`), style: 'cancel' },
      { text: t(`${TEXTS}.drop`), onPress: drop },
    ]);
  return (
    <Pressable onPress={ask} style={styles.notice}>
      <Icon name="alert-circle" style={{ color: AppColors.brand.danger }} />
      <Text style={{ flex: 1 }}>{text}</Text>
      <Icon name="chevron-forward" xs muted />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 12,
    paddingVertical: 6,
    backgroundColor: '#fff',
    borderTopWidth: 1,
    borderTopColor: '#dfe2e5',
  },
});
