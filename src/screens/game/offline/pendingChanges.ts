import { showAlert } from '@/core/prompts';
import { displayMessage } from '@/core/screens/errors';
import type { ActionHandler } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import type { HeaderButtonProps } from '@/ui/components/frame/PageHeader';
import { materialIcons } from '@/ui/icons/materialIcons';
import { AppColors } from '@/ui/styles';

type PendingTexts = 'screens.offline.offlineGameList' | 'screens.offline.offlineGameHome';

/** The header button that marks a game with edits that haven't been sent yet. */
export const pendingButton = (label: string, onPress: () => void): HeaderButtonProps => ({
  icon: 'sync-problem',
  iconFamily: materialIcons,
  color: AppColors.brand.warning,
  label,
  onPress,
});

/**
 * Explains that a game has edits that haven't been sent yet. With a connection, the user can also report them, in case
 * they are never accepted.
 */
export const explainPendingChanges = (texts: PendingTexts, isConnected: boolean | undefined, report: () => void) =>
  isConnected
    ? showAlert('', t(`${texts}.thisGameHasPendingChangeOnline`), [
        { text: t(`${texts}.cancel`), style: 'cancel' },
        { text: t(`${texts}.report`), onPress: report },
      ])
    : showAlert('', t(`${texts}.thisGameHasPendingChange`), [{ text: t('screens.base.ok') }]);

/** Explains why edits were not deleted: only administrators can delete those of other members. */
export const explainNotDeleted = () =>
  showAlert('', t('screens.components.backgroundTaskOverview.onlyAdministrators'), [{ text: t('screens.base.ok') }]);

/** Shows whether the report of pending edits was sent. */
export const reportHandlers = (texts: PendingTexts | 'screens.game.default'): ActionHandler => ({
  done: () => ToastHelper.success({ text: t(`${texts}.reportSuccess`), position: 'center' }),
  error: ({ error }) => displayMessage(error),
});
