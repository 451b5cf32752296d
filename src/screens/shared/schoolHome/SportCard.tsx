import { View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { ListItem, Text, Thumbnail } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';
import { LeagueRow } from './LeagueRow';
import type { SportRow } from './seasons';

interface SportCardProps {
  sport: SportRow;
  seasonText: string;
  /** Shows the logo smaller than its frame. */
  smallLogo?: boolean;
}

/** A sport with its leagues. A tap on the sport or on a league opens its page. */
export const SportCard = ({ sport, seasonText, smallLogo }: SportCardProps) => (
  <View style={{ marginBottom: 6, backgroundColor: '#fff' }}>
    <ListItem
      onPress={() => NavigationService.navigateToPage(Routes.app.sport.self, { id: sport.id })}
      style={{ gap: 10 }}
    >
      <View style={[AppStyles.mediumAvatarBorder, AppStyles.centerAligned]}>
        <Thumbnail source={sport.logo} style={smallLogo ? AppStyles.smallAvatar : AppStyles.mediumAvatar} />
      </View>
      <Text lg numberOfLines={1} style={{ flex: 1 }}>
        {sport.name}
      </Text>
    </ListItem>
    {(sport.leagueList ?? []).map(league => (
      <LeagueRow key={league.id} league={league} seasonText={seasonText} />
    ))}
  </View>
);
