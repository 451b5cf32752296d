import { StyleSheet, View } from 'react-native';
import { currency, t } from '@/i18n';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Text, Thumbnail, Title } from '@/ui/kit';
import { AppColors, AppStyles, IPhoneXHelper } from '@/ui/styles';
import type { TeamContext } from './records';

const TEXTS = 'screens.team.default';

interface TeamTitleProps {
  context: TeamContext;
  isStartingPayment?: boolean;
  onPay: () => void;
  onTakeQuiz: () => void;
  onOpenForms: () => void;
}

/** The content of the expanded header: the team, and buttons for its fee, quiz and forms. */
export function TeamTitle({ context, isStartingPayment, onPay, onTakeQuiz, onOpenForms }: TeamTitleProps) {
  const { teamInfo, needPay, payAmount = 0, needTakeQuiz, showForms } = context;
  const { maleCount, femaleCount, rosterReq } = teamInfo;
  const buttons = [
    {
      text: t(`${TEXTS}.needPay`, { amount: currency(payAmount) }),
      onPress: onPay,
      isShown: needPay,
      isLoading: isStartingPayment,
    },
    { text: t(`${TEXTS}.needTakeQuiz`), onPress: onTakeQuiz, isShown: needTakeQuiz },
    { text: t(`${TEXTS}.Forms`), onPress: onOpenForms, isShown: showForms },
  ].filter(({ isShown }) => isShown);
  return (
    <View style={[styles.title, { paddingTop: IPhoneXHelper.calcPaddingForHeader(16) }]}>
      <View style={[AppStyles.largeTransparentBorder, AppStyles.centerAligned]}>
        <Thumbnail source={teamInfo.teamLogo} style={AppStyles.largeAvatarBorder} />
      </View>
      <Title white numberOfLines={1}>
        {teamInfo.teamName}
      </Title>
      {buttons.length > 0 && (
        <View style={styles.buttons}>
          {buttons.map(({ text, isLoading, onPress }) => (
            <LoadingButton
              key={text}
              small
              transparent
              light
              isLoading={isLoading}
              onPress={onPress}
              style={styles.button}
            >
              {text}
            </LoadingButton>
          ))}
        </View>
      )}
      <Text xs numberOfLines={1} style={{ color: AppColors.textWhite75 }}>
        {`${maleCount ?? 0}${t(`${TEXTS}.M`)}/${femaleCount ?? 0}${t(`${TEXTS}.F`)} ${rosterReq ?? ''}`}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  title: { flex: 1, alignItems: 'center', paddingHorizontal: 10, gap: 6 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 6, maxWidth: '100%' },
  button: { flexShrink: 1, borderColor: 'rgba(255,255,255,.75)' },
});
