import { StyleSheet, View } from 'react-native';
import { FirstItemAd } from '@/ads/RowAds';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { t } from '@/i18n';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { Avatar } from '@/ui/components/media/Avatar';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, ListItem, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { FreeAgentRow, FreeAgentsViewModel } from './records';

const TEXTS = 'screens.league.views.freeAgents';

interface FreeAgentsViewProps {
  viewModel: FreeAgentsViewModel;
  /** Whether a change of this agent is pending. */
  isChanging: (agent: FreeAgentRow) => boolean;
  onDelete: (agent: FreeAgentRow) => void;
  onPaidChange: (agent: FreeAgentRow) => void;
  onJoin: () => void;
}

/** The free agents of a league, and the league's policy and fee for them. */
export function FreeAgentsView({ viewModel, onJoin, ...changes }: FreeAgentsViewProps) {
  const { freeAgents, freeAgentPolicy, showRequirePaymentAlert, freeagentFeeAmount } = viewModel;
  return (
    <>
      {showRequirePaymentAlert && (
        <View style={styles.notice}>
          <Text xs style={{ lineHeight: 18 }}>
            {`${t(`${TEXTS}.PaymentRequired`)} ${t(`${TEXTS}.YouMustPayFreeagentFee`, { feeAmount: freeagentFeeAmount })}`}
          </Text>
        </View>
      )}
      {!!freeAgentPolicy && (
        <>
          <ListHeader text={t(`${TEXTS}.FreeAgentPolicy`)} />
          <View style={styles.policy}>
            <AutoHeightWebView source={{ html: freeAgentPolicy }} />
          </View>
        </>
      )}
      <ListHeader text={t(`${TEXTS}.FreeAgents`)} />
      {(freeAgents ?? []).map((agent, index) => (
        <View key={agent.id} style={styles.agent}>
          <FirstItemAd index={index} />
          <AgentRow agent={agent} league={viewModel} />
          {viewModel.isSportAdmin && <StaffButtons agent={agent} league={viewModel} {...changes} />}
        </View>
      ))}
      {!freeAgents?.length && (
        <EmptyState picture="teams" text={t(`${TEXTS}.ThereAreNoFreeAgents`)}>
          {viewModel.isCanJoinAsFreeAgent && (
            <Button small info bordered onPress={onJoin}>
              {t(`${TEXTS}.JoinAsFreeAgent`)}
            </Button>
          )}
        </EmptyState>
      )}
    </>
  );
}

interface AgentProps {
  agent: FreeAgentRow;
  league: FreeAgentsViewModel;
}

function AgentRow({ agent, league }: AgentProps) {
  const { memberId, memberName, memberPhoto, paid, isInAllDivision, name } = agent;
  const openMember = () => NavigationService.navigateToPage(Routes.app.main.player, { memberId, memberName });
  return (
    <ListItem onPress={openMember} style={{ gap: 12 }}>
      <Avatar photo={memberPhoto} size={48} />
      <View style={styles.texts}>
        <Text numberOfLines={1}>{memberName}</Text>
        {league.leagueNeedPay && (
          <Text xs success={paid} muted={!paid}>
            {t(paid ? `${TEXTS}.Paid` : `${TEXTS}.Unpaid`)}
          </Text>
        )}
      </View>
      {league.canShowWillingPlay && (
        <View style={[styles.texts, { alignItems: 'flex-end' }]}>
          <Text numberOfLines={1}>{isInAllDivision ? t(`${TEXTS}.AllDivisions`) : name}</Text>
          <Text note>{t(`${TEXTS}.Availability`)}</Text>
        </View>
      )}
    </ListItem>
  );
}

function StaffButtons({
  agent,
  league,
  isChanging,
  onDelete,
  onPaidChange,
}: AgentProps & Omit<FreeAgentsViewProps, 'viewModel' | 'onJoin'>) {
  const isBusy = isChanging(agent);
  const askToDelete = () =>
    showAlert('', t(`${TEXTS}.YourWillDeleteThisFreeagent`), [
      { text: t(`${TEXTS}.Cancel`), style: 'cancel' },
      { text: t(`${TEXTS}.YesDeleteIt`), style: 'destructive', onPress: () => onDelete(agent) },
    ]);
  return (
    <View style={styles.buttons}>
      <Button small danger disabled={isBusy} onPress={askToDelete} style={styles.button}>
        {t(`${TEXTS}.Delete`)}
      </Button>
      {league.leagueNeedPay && (
        <LoadingButton
          small
          warning={agent.paid}
          success={!agent.paid}
          isLoading={isBusy}
          onPress={() => onPaidChange(agent)}
          style={styles.button}
        >
          {t(agent.paid ? `${TEXTS}.Unpaid` : `${TEXTS}.Paid`)}
        </LoadingButton>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  notice: {
    margin: 10,
    padding: 10,
    borderWidth: 1,
    borderColor: AppColors.noticeBorder,
    backgroundColor: AppColors.noticeBg,
  },
  policy: { padding: 12, backgroundColor: '#fff', overflow: 'hidden' },
  agent: { marginBottom: 6, backgroundColor: '#fff' },
  texts: { flex: 1, gap: 3 },
  buttons: { flexDirection: 'row', gap: 10, padding: 10 },
  button: { flex: 1, alignSelf: 'auto' },
});
