import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { formatToHtmlString } from '@/core/utils';
import { t } from '@/i18n';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { LinkRow } from '@/ui/components/lists/LinkRow';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { Icon, Text } from '@/ui/kit';
import { ChallengeAction } from '../challenge';
import type { PendingChallenge, TeamInfoViewModel } from '../records';

const TEXTS = 'screens.team.views.info';

/** Keeps the line breaks of a plain text. HTML has its own. */
const withLines = (text: string) => (/<\/?[a-z][^<]*>/i.test(text) ? text : text.replaceAll('\n', '<br>'));

/** A team's dates, its number of players, its description, and its pending challenges. */
export function InfoView({ viewModel }: { viewModel: TeamInfoViewModel }) {
  const { girlGuysNum, description, challengeRequestList, challengeInitiateList } = viewModel;
  const received = challengeRequestList ?? [];
  const sent = challengeInitiateList ?? [];
  return (
    <>
      <ListHeader text={t(`${TEXTS}.TeamInfo`)} />
      <View style={styles.facts}>
        <TeamFact icon="calendar" caption={t(`${TEXTS}.RegularSeason`)}>
          <Value label={t(`${TEXTS}.Start`)}>{viewModel.regularSeasonStart}</Value>
          <Value label={t(`${TEXTS}.End`)}>{viewModel.regularSeasonEnd}</Value>
        </TeamFact>
        <TeamFact icon="time-outline" caption={t(`${TEXTS}.JoinTeams`)}>
          <Value label={t(`${TEXTS}.Until`)}>{viewModel.joinTeamUntilDate}</Value>
        </TeamFact>
        <TeamFact icon="people" caption={t(`${TEXTS}.Roster`)}>
          <View style={styles.counts}>
            <Value label={t(`${TEXTS}.Min`)}>{viewModel.minPlayer}</Value>
            <Value label={t(`${TEXTS}.Total`)}>
              {viewModel.totalMember}
              {girlGuysNum ? <Text danger>{girlGuysNum}</Text> : null}
            </Value>
          </View>
        </TeamFact>
      </View>
      {description ? (
        <>
          <ListHeader text={t(`${TEXTS}.TeamDescription`)} />
          <View style={styles.description}>
            <AutoHeightWebView source={{ html: formatToHtmlString(withLines(description)) }} />
          </View>
        </>
      ) : null}
      {received.length + sent.length > 0 && <ListHeader text={t(`${TEXTS}.ChallengeRequests`)} />}
      <Challenges title={viewModel.challengeRequestHeader} challenges={received} action={ChallengeAction.Answer} />
      <Challenges title={viewModel.challengeInitiateHeader} challenges={sent} action={ChallengeAction.Cancel} />
    </>
  );
}

const TeamFact = ({ icon, caption, children }: { icon: string; caption: string; children: ReactNode }) => (
  <View style={styles.fact}>
    <Icon name={icon} muted style={styles.icon} />
    <View style={styles.values}>
      <Text note>{caption}</Text>
      {children}
    </View>
  </View>
);

const Value = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.value}>
    <Text muted style={styles.label}>{`${label}:`}</Text>
    <Text>{children}</Text>
  </View>
);

interface ChallengesProps {
  title?: string;
  challenges: PendingChallenge[];
  action: number;
}

/** Each row opens the page on which the challenge can be answered or cancelled. */
const Challenges = ({ title, challenges, action }: ChallengesProps) =>
  challenges.length > 0 && (
    <>
      <Text strong style={styles.title}>
        {title}
      </Text>
      {challenges.map(({ id, initiatorTeamId, acceptorTeamId, ...names }) => (
        <LinkRow
          key={id}
          text={
            action === ChallengeAction.Answer
              ? t(`${TEXTS}.ChallengeByTeam`, { teamName: names.initiatorTeamName })
              : t(`${TEXTS}.ChallengeToTeam`, { teamName: names.acceptorTeamName })
          }
          onPress={() =>
            NavigationService.navigateToPage(Routes.app.team.challengeTeam, {
              action,
              challengeId: id,
              initiatorTeamId,
              acceptorTeamId,
            })
          }
        />
      ))}
    </>
  );

const styles = StyleSheet.create({
  facts: { gap: 14, padding: 12, backgroundColor: '#fff' },
  fact: { flexDirection: 'row', gap: 12 },
  icon: { width: 24, fontSize: 22, textAlign: 'center' },
  values: { flex: 1, gap: 4 },
  counts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 24, rowGap: 4 },
  value: { flexDirection: 'row', gap: 6 },
  label: { minWidth: 40 },
  description: { paddingHorizontal: 8, backgroundColor: '#fff' },
  title: { padding: 12, paddingBottom: 6, backgroundColor: '#fff' },
});
