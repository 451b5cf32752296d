import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { FirstItemAd } from '@/ads/RowAds';
import { WAITLIST_DEFAULT_ID } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Button, Icon, ListItem, Text, Thumbnail } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';
import { TeamMark } from '../shared/schoolHome/schedule/TeamMark';
import type { LeagueDivisionGroup, LeagueTeamRow, TeamsViewModel } from './records';

const TEXTS = 'screens.league.views.teams';
const { team: teamRoutes } = Routes.app;

/** The teams of a league by division. The teams on the waitlist are a group of their own. */
export const TeamsView = ({ viewModel }: { viewModel: TeamsViewModel }) =>
  (viewModel.divisionTeams ?? []).map((division, index) => (
    <View key={division.id} style={styles.division}>
      <DivisionHeader division={division} />
      {(division.teams ?? []).map(team => (
        <TeamRow key={team.id} team={team} />
      ))}
      {!division.teams?.length && <EmptyState picture="teams" text={t(`${TEXTS}.NoTeams`)} />}
      <FirstItemAd index={index} />
    </View>
  ));

function DivisionHeader({ division }: { division: LeagueDivisionGroup }) {
  const { id, name, isLocked, teamCount: TeamCount, maxTeamCount: MaxCount } = division;
  const lock = isLocked ? 'lock-closed-outline' : 'lock-open-outline';
  return (
    <ListItem style={styles.header}>
      <Icon name={id === WAITLIST_DEFAULT_ID ? 'cafe' : lock} muted style={{ fontSize: 24 }} />
      <View style={styles.texts}>
        <Text lg numberOfLines={1}>
          {name}
        </Text>
        <Text note>
          {MaxCount === 0 ? t(`${TEXTS}.OfUnlimited`, { TeamCount }) : t(`${TEXTS}.OfMaxTeam`, { TeamCount, MaxCount })}
        </Text>
      </View>
      <Text note>{t(isLocked ? `${TEXTS}.Locked` : `${TEXTS}.Unlocked`)}</Text>
    </ListItem>
  );
}

const TeamRow = memo(({ team }: { team: LeagueTeamRow }) => {
  const { id, logo, showChallengeButton, challengeButton, mobileChallengeBtn } = team;
  const canChallenge = showChallengeButton && challengeButton && mobileChallengeBtn;
  const openTeam = () => NavigationService.navigateToPage(teamRoutes.self, { id });
  const openChallenge = () => NavigationService.navigateToPage(teamRoutes.challengeTeam, { ...mobileChallengeBtn! });
  return (
    <ListItem
      onPress={openTeam}
      containsButtons={!!canChallenge}
      areaLabel={t('components.frame.view', { name: team.name })}
      style={{ gap: 8 }}
    >
      <TeamMark color={team.teamColor} pattern={team.teamColorPattern} />
      <Thumbnail source={logo} style={AppStyles.mediumAvatarBorder} />
      <View style={styles.texts}>
        <Text numberOfLines={2}>{[team.name, team.challengeVsTeam].filter(Boolean).join(' ')}</Text>
        <Text note numberOfLines={1}>
          {team.captainInfo?.name}
        </Text>
      </View>
      <View style={styles.right}>
        <Text note>{team.createDate?.date}</Text>
        {canChallenge && (
          <Button small primary onPress={openChallenge} style={{ alignSelf: 'flex-end' }}>
            {challengeButton.text}
          </Button>
        )}
      </View>
    </ListItem>
  );
});

const styles = StyleSheet.create({
  division: { backgroundColor: '#fff', marginBottom: 8 },
  header: { minHeight: 60, gap: 12 },
  texts: { flex: 1, gap: 3 },
  right: { alignItems: 'flex-end', gap: 4 },
});
