import { StyleSheet } from 'react-native';
import { readableTextColor } from '@/core/utils/colors';
import { currency, t } from '@/i18n';
import { Body, Button, Footer, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { LeagueInfo } from './records';

const TEXTS = 'screens.league.default';

interface LeagueFooterProps {
  league: LeagueInfo;
  onCreateTeam: () => void;
  onJoinAsFreeAgent: () => void;
}

/** The buttons to create a team and to join as a free agent, each with its fee. */
export function LeagueFooter({ league, onCreateTeam, onJoinAsFreeAgent }: LeagueFooterProps) {
  const isForIndividuals = league.leagueInfoVm?.maxPlayer === '1';
  const feeOf = (amount = 0) => league.acceptPayment && amount > 0 && { feeAmount: currency(amount) };
  const teamFee = feeOf(league.paymentAmount);
  const freeAgentFee = feeOf(league.freeagentFeeAmount);
  const signUp = teamFee ? t(`${TEXTS}.signUpWithFee`, teamFee) : t(`${TEXTS}.SignUp`);
  const createTeam = teamFee ? t(`${TEXTS}.createTeamWithFee`, teamFee) : t(`${TEXTS}.CreateTeam`);
  const { secondary } = AppColors.brand;
  return (
    <Footer withPadding>
      <Body>
        <Button full primary style={styles.button} onPress={onCreateTeam}>
          <ButtonText text={isForIndividuals ? signUp : createTeam} />
        </Button>
        {league.allowFreeAgent && (
          <Button
            full
            style={[styles.button, { backgroundColor: secondary, borderColor: secondary }]}
            onPress={onJoinAsFreeAgent}
          >
            <ButtonText
              text={freeAgentFee ? t(`${TEXTS}.joinAsFreeAgentWithFee`, freeAgentFee) : t(`${TEXTS}.joinAsFreeAgent`)}
              color={readableTextColor(secondary)}
            />
          </Button>
        )}
      </Body>
    </Footer>
  );
}

/** Shows the fee, which is in brackets, on a line of its own. */
const ButtonText = ({ text, color = '#fff' }: { text: string; color?: string }) => (
  <Text center numberOfLines={2} style={[styles.text, { color }]}>
    {text.replace(' (', '\n(')}
  </Text>
);

const styles = StyleSheet.create({
  button: { paddingHorizontal: 4 },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 17 },
});
