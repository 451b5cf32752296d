import { memo } from 'react';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { hasResult } from '@/offline/edits/clock';
import type { GameEditScoreVm } from '@/offline/gameRecord';
import { materialIcons } from '@/ui/icons/materialIcons';
import { Icon, Pressable } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { GameRow } from '../../../shared/schoolHome/schedule/GameRow';

/**
 * If the game has a result, this device's score above 0 replaces the server's last results, because it includes the
 * edits that were made here. Without a result, this score would mark the leading team as the winner.
 */
function resultsOf(game: GameEditScoreVm) {
  const { team1Score, team2Score, team1Result = '-', team2Result = '-' } = game;
  return hasResult(game) && (Number(team1Score) || Number(team2Score))
    ? { team1Result: String(team1Score || 0), team2Result: String(team2Score || 0) }
    : { team1Result, team2Result };
}

interface StoredGameRowProps {
  game: GameEditScoreVm;
  /** The game has edits that haven't been sent yet. */
  hasPendingEdits: boolean;
  onExplain: (game: GameEditScoreVm) => void;
}

/** A game that is stored on this device. A tap opens its menu. */
export const StoredGameRow = memo(({ game, hasPendingEdits, onExplain }: StoredGameRowProps) => {
  const { gameId, gameType, schoolId: networkId, startDate } = game;
  const row = { ...game, ...resultsOf(game), gameType: Number(gameType), startTime: startDate?.time ?? '' };
  return (
    <GameRow
      game={row as any}
      onPress={() => NavigationService.navigateToPage(Routes.app.offlineGameHome, { gameId, gameType, networkId })}
      mark={
        hasPendingEdits && (
          <Pressable
            onPress={() => onExplain(game)}
            hitSlop={12}
            aria-label={t('screens.offline.offlineGameList.thisGameHasPendingChange')}
          >
            <Icon family={materialIcons} name="sync-problem" style={{ fontSize: 20, color: AppColors.brand.warning }} />
          </Pressable>
        )
      }
    />
  );
});
