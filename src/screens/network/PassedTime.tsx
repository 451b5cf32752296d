import { t } from '@/i18n';
import { AlertText } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

/** An error, shown if the chosen send time of a message has passed before the message was scheduled. */
export const PassedTime = () => (
  <AlertText style={{ color: AppColors.brand.danger }}>{t('screens.network.messageCenter.TimeHasPassed')}</AlertText>
);
