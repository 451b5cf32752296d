import { showAlert } from '@/core/prompts';
import { displayMessage } from '@/core/screens/errors';
import type { ActionHandler } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import type { HeaderButtonProps } from '@/ui/components/frame/PageHeader';
import { materialIcons } from '@/ui/icons/materialIcons';
import { AppColors } from '@/ui/styles';

type PendingTexts = 'screens.offline.offlineGameList' | 'screens.offline.offlineGameHome';

/** Tells in a game's header that the server has yet to hear of edits. */
export const pendingButton = (label: string, onPress: () => void): HeaderButtonProps => ({
  icon: 'sync-problem',
  iconFamily: materialIcons,
  color: AppColors.brand.warning,
  label,
  onPress,
});

/** Says that a game owes the server edits; with a connection they can be reported, should they not get through. */
export const explainPendingChanges = (texts: PendingTexts, isConnected: boolean | undefined, report: () => void) =>
  isConnected
    ? showAlert('', t(`${texts}.thisGameHasPendingChangeOnline`), [
        { text: t(`${texts}.cancel`), style: 'cancel' },
        { text: t(`${texts}.report`), onPress: report },
      ])
    : showAlert('', t(`${texts}.thisGameHasPendingChange`), [{ text: t('screens.base.ok') }]);

/** Why the device keeps what was to be deleted. */
export const explainKept = () =>
  showAlert('', t('screens.components.backgroundTaskOverview.onlyAdministrators'), [{ text: t('screens.base.ok') }]);

/** What a page says when a report has ended. */
export const reportEnds = (texts: PendingTexts | 'screens.game.default'): ActionHandler => ({
  done: () => ToastHelper.success({ text: t(`${texts}.reportSuccess`), position: 'center' }),
  error: ({ error }) => displayMessage(error),
});
