import { t } from '@/i18n';
import { Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

/** An error, shown if the chosen send time of a message has passed before the message was scheduled. */
export const PassedTime = () => (
  <Text role="alert" style={{ color: AppColors.brand.danger }}>
    {t('screens.network.messageCenter.TimeHasPassed')}
  </Text>
);
