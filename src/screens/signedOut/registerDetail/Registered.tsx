import { View } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { PRIMARY_COLOR } from '@/core/AppValues';
import { t } from '@/i18n';
import { H3, Text } from '@/ui/kit';

interface RegisteredProps {
  email: string;
  onResend: () => void;
}

/** Tells the user that the account is created, and that a mail activates it. */
export function Registered({ email, onResend }: RegisteredProps) {
  const { SITE_DOMAIN: siteDomain } = AppConfig;
  const text = { lineHeight: 21 };
  const sender = <Text strong>{t('screens.registerDetail.NoReply', { siteDomain })}</Text>;
  return (
    <View style={{ gap: 16 }}>
      <H3 center>{t('screens.registerDetail.registerSuccess')}</H3>
      <Text style={text}>
        {t('screens.registerDetail.sendEmail')} <Text strong>{email}</Text>
        {t('screens.registerDetail.toYou')}
      </Text>
      <Text style={text}>
        {t('screens.registerDetail.CheckInbox')} {sender} {t('screens.registerDetail.ActivateAccount', { siteDomain })}
      </Text>
      <Text style={text}>
        {t('screens.registerDetail.AddEmail')} {sender} {t('screens.registerDetail.ContactList')}
      </Text>
      <Text style={text}>
        {t('screens.registerDetail.orYouCan')}{' '}
        <Text role="link" style={{ color: PRIMARY_COLOR, textDecorationLine: 'underline' }} onPress={onResend}>
          {t('screens.registerDetail.ResendTheEmail')}
        </Text>
      </Text>
    </View>
  );
}
