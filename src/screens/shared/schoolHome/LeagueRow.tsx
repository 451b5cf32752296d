import { View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { Badge, ListItem, Text } from '@/ui/kit';
import type { LeagueRow as League } from './seasons';

/** A league with its status and the dates of its season. Opens the league's page. */
export const LeagueRow = ({ league, seasonText }: { league: League; seasonText: string }) => (
  <ListItem
    onPress={() => NavigationService.navigateToPage(Routes.app.league.self, { id: league.id })}
    style={{ minHeight: 60, gap: 8 }}
  >
    <View style={{ flex: 1 }}>
      <Text numberOfLines={1}>{league.name}</Text>
      {!!league.seasonDateStr && (
        <Text note numberOfLines={1}>
          {`${seasonText} : ${league.seasonDateStr}`}
        </Text>
      )}
    </View>
    <Badge xs center {...leagueBadge(league.leagueStatus)}>
      <Text>{league.leagueStatusText}</Text>
    </Badge>
  </ListItem>
);

/** The badges by `leagueStatus`. All other statuses have a grey badge. */
const BADGES: Record<number, object> = {
  0: { warning: true },
  2: { success: true },
  3: { success: true },
  4: { warning: true },
};
export const leagueBadge = (status = -1) => BADGES[status] ?? { grey: true };
