import { t } from '@/i18n';
import { Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

/** Stands at a message whose time to be sent has passed before it could be scheduled. */
export const PassedTime = () => (
  <Text role="alert" style={{ color: AppColors.brand.danger }}>
    {t('screens.network.messageCenter.TimeHasPassed')}
  </Text>
);
