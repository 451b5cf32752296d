import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { ListItem, Text, Thumbnail } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';
import { EventTeams } from '../event/EventTeams';
import type { EventTeam, ViewSportEventVm } from '../event/records';
import { hasTeamsOrStarts } from '../event/teams';

const TEXTS = 'screens.league.sportEvent';

/** The teams of an event, grouped by start time if the starts are staggered. */
export function TeamsView({ viewModel }: { viewModel: ViewSportEventVm }) {
  const { sportEvent, eventTeamList, staggeredStartTimes } = viewModel;
  const isStaggered = sportEvent.useStaggeredStartTimesStr === 'true';
  if (!hasTeamsOrStarts(viewModel)) return <EmptyState picture="teams" text={t(`${TEXTS}.NoTeams`)} />;
  return (
    <EventTeams
      {...(isStaggered ? { staggeredStartTimes } : { eventTeamList })}
      startText={t(`${TEXTS}.staggerTime`)}
      renderTeam={team => <TeamRow key={team.teamId} team={team} />}
    />
  );
}

const TeamRow = ({ team }: { team: EventTeam }) => (
  <ListItem
    onPress={() => NavigationService.navigateToPage(Routes.app.team.self, { id: team.teamId as string })}
    style={row}
  >
    <Thumbnail source={team.teamLogo} style={AppStyles.smallAvatarBorder} />
    <Text numberOfLines={2} style={{ flex: 1 }}>
      {team.teamName}
    </Text>
    <View style={styles.right}>
      <Text xs muted rightAlign>
        {team.teamJoinedDate}
      </Text>
      {!!team.resultView && (
        <Text xs rightAlign>
          {team.resultView}
        </Text>
      )}
    </View>
  </ListItem>
);

const row = { gap: 10 };
const styles = StyleSheet.create({ right: { maxWidth: '45%', gap: 2 } });
