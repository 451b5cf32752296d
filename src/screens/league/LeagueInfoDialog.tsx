import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { HeaderButton, PageHeader } from '@/ui/components/frame/PageHeader';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { Container, Content, Icon, Modal, Text, ThemeVariables } from '@/ui/kit';
import type { LeagueInfo, LeagueInfoVm } from './records';

const TEXTS = 'screens.league.views.leagueInfo';

interface LeagueInfoDialogProps {
  league: LeagueInfo;
  visible: boolean;
  onClose: () => void;
}

/** The dates of a league, how many players a team has, and the league's description. */
export const LeagueInfoDialog = ({ league, visible, onClose }: LeagueInfoDialogProps) => (
  <Modal visible={visible} onRequestClose={onClose}>
    <Container grayBg>
      <PageHeader
        title={league.name}
        right={<HeaderButton icon="close" label={t('components.frame.close')} onPress={onClose} />}
      />
      <Content>{league.leagueInfoVm && <LeagueInfoView viewModel={league.leagueInfoVm} />}</Content>
    </Container>
  </Modal>
);

function LeagueInfoView({ viewModel }: { viewModel: LeagueInfoVm }) {
  const { showWaitlist, description } = viewModel;
  const period = (start?: string, end?: string) => [
    [t(`${TEXTS}.Start`), start],
    [t(`${TEXTS}.End`), end],
  ];
  return (
    <>
      <ListHeader text={t(`${TEXTS}.LeagueInfo`)} />
      <View style={styles.card}>
        <LeagueFact
          icon="calendar"
          title={t(`${TEXTS}.RegularSeason`)}
          lines={period(viewModel.regularSeasonStart, viewModel.regularSeasonEnd)}
        />
        <LeagueFact
          icon="calendar"
          title={t(`${TEXTS}.TeamRegistrationEndStart`)}
          lines={period(viewModel.registrationStart, viewModel.registrationEnd)}
        />
        <LeagueFact
          icon="time-outline"
          title={t(`${TEXTS}.JoinTeams`)}
          lines={[[t(`${TEXTS}.Until`), viewModel.joinTeamUntilDate]]}
        />
        <LeagueFact
          icon="people"
          title={t(`${TEXTS}.Players`)}
          lines={[
            [t(`${TEXTS}.Min`), viewModel.minPlayer],
            [t(`${TEXTS}.Max`), viewModel.maxPlayer],
          ]}
        />
        {showWaitlist && (
          <LeagueFact
            icon="cafe"
            title={t(`${TEXTS}.WaitlistRegistrationEndStart`)}
            lines={period(viewModel.waitlistRegStartDate, viewModel.waitlistRegEndDate)}
          />
        )}
      </View>
      {!!description && (
        <>
          <ListHeader text={t(`${TEXTS}.LeagueDescription`)} />
          <View style={[styles.card, { padding: 12 }]}>
            <AutoHeightWebView source={{ html: description }} />
          </View>
        </>
      )}
    </>
  );
}

const LeagueFact = ({ icon, title, lines }: { icon: string; title: string; lines: (string | undefined)[][] }) => (
  <View style={styles.fact}>
    <Icon name={icon} muted style={styles.icon} />
    <View style={{ flex: 1, gap: 4 }}>
      <Text>{title}</Text>
      {lines.map(([label, value]) => (
        <View key={label} style={{ flexDirection: 'row' }}>
          <Text note style={{ width: 60 }}>{`${label}:`}</Text>
          <Text note style={{ flex: 1 }}>
            {value}
          </Text>
        </View>
      ))}
    </View>
  </View>
);

const styles = StyleSheet.create({
  card: { backgroundColor: '#fff' },
  fact: {
    flexDirection: 'row',
    gap: 12,
    padding: 12,
    borderBottomWidth: 1,
    borderBottomColor: ThemeVariables.listBorderColor,
  },
  icon: { fontSize: 22, width: 24, textAlign: 'center' },
});
