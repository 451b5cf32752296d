import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { PageTitle } from '@/ui/components/frame/PageTitle';
import { CircleProgress } from '@/ui/components/progress/CircleProgress';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Text } from '@/ui/kit';
import { AppColors, IPhoneXHelper } from '@/ui/styles';
import type { SessionArea } from '../records';
import { SessionStatus, statusOf } from '../status';
import type { SessionInfo } from './records';

interface SessionHeaderProps {
  area: SessionArea;
  session: SessionInfo;
  isStartingPayment?: boolean;
  onPay: () => void;
}

/** Whether the member takes part, but hasn't paid yet. */
export const owesFee = ({ isSignUp, paymentOptions }: SessionInfo) => isSignUp && !!paymentOptions?.length;

/** Shows whether a session has free places, when it is, and the fee that a participant owes. */
export function SessionHeader({ area, session, isStartingPayment, onPay }: SessionHeaderProps) {
  const texts = `screens.${area}.session` as const;
  const { text, share, color } = statusOf(session.statusCode);
  const { isSignUp, isInWaitlist, statusCode } = session;
  /** The session is full, but this member has a place. */
  const hasPlace = statusCode === SessionStatus.Waitlist && isSignUp && !isInWaitlist;
  return (
    <View style={[styles.header, { paddingTop: IPhoneXHelper.calcPaddingForHeader(8) }]}>
      <View style={styles.ring}>
        <CircleProgress
          radius={35}
          borderWidth={3}
          backColor={AppColors.brand.webTiesLight}
          percentage={share}
          frontColor={hasPlace ? AppColors.brand.webWin : color}
          title={t(`${texts}.${hasPlace ? 'registered' : text}`)}
          titleFontSize={hasPlace || statusCode === SessionStatus.Upcoming ? 10 : 12}
          bottomTitle={`${session.numOfParticipants}/${session.maxParticipants || t(`${texts}.unlimited`)}`}
          bottomTitleFrontColor={AppColors.textSecondary}
        />
      </View>
      <PageTitle white text={session.subject} />
      <Text xs style={styles.time}>
        {session.startDateDescription}
      </Text>
      <Text xs style={styles.time}>
        {session.startTimeDescription}
      </Text>
      {owesFee(session) && (
        <LoadingButton small bordered warning isLoading={isStartingPayment} onPress={onPay} style={styles.fee}>
          <Text style={{ color: AppColors.brand.warning }}>{session.paymentFee}</Text>
        </LoadingButton>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flex: 1, alignItems: 'center', paddingHorizontal: 44, gap: 2 },
  ring: { marginBottom: 4, borderRadius: 35, backgroundColor: '#fff' },
  time: { color: AppColors.textWhite75 },
  // The outline's usual color is made for a white background.
  fee: { alignSelf: 'center', marginTop: 6, borderColor: AppColors.brand.warning },
});
