import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { FirstItemAd } from '@/ads/RowAds';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { SportBackground } from '@/images/SportImage';
import { sportOfType } from '@/images/sportTypes';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Pressable, Text } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';

export interface ClubTeam {
  teamId: string;
  teamName: string;
  captainName: string;
  /** The server's number for the sport. */
  sportType: number | string;
}

export interface ClubTeams {
  teams?: ClubTeam[] | null;
}

const PER_ROW = 2;

/** The club teams as tiles, two beside each other. */
export function ClubTeamsView({ viewModel }: { viewModel: ClubTeams }) {
  const teams = viewModel.teams ?? [];
  if (teams.length === 0) return <EmptyState picture="teams" text={t('screens.club.views.teams.NoTeams')} />;
  const rows = Array.from({ length: Math.ceil(teams.length / PER_ROW) }, (_, row) =>
    teams.slice(row * PER_ROW, (row + 1) * PER_ROW),
  );
  return (
    <View style={styles.rows}>
      {rows.map((row, index) => (
        <Fragment key={row[0]!.teamId}>
          <View style={styles.row}>
            {row.map(team => (
              <TeamTile key={team.teamId} team={team} />
            ))}
            {row.length < PER_ROW && <View style={styles.tile} />}
          </View>
          <FirstItemAd index={index} />
        </Fragment>
      ))}
    </View>
  );
}

const TeamTile = ({ team: { teamId, teamName, captainName, sportType } }: { team: ClubTeam }) => (
  <Pressable onPress={() => NavigationService.navigateToPage(Routes.app.team.self, { id: teamId })} style={styles.tile}>
    <SportBackground sport={sportOfType(sportType)} />
    <View style={AppStyles.overlay} />
    <Text lg white center numberOfLines={1}>
      {teamName}
    </Text>
    <Text center numberOfLines={1} style={AppStyles.colorWhite75}>
      {captainName}
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  rows: { padding: 8, gap: 8 },
  row: { flexDirection: 'row', gap: 8 },
  tile: { flex: 1, height: 100, justifyContent: 'flex-end', padding: 10, borderRadius: 4, overflow: 'hidden' },
});
