import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { Pressed, Text, Thumbnail } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

const { app } = Routes;
export const openTeam = (id: string) => NavigationService.navigateToPage(app.team.self, { id });
export const openLeague = (id: string) => NavigationService.navigateToPage(app.league.self, { id });

interface TeamHeadProps {
  team: { teamId: string; teamName: string; teamLogo?: string; sportName: string };
  /** Follows the sport on the same line. */
  league?: { leagueId: string; leagueName: string };
  children?: ReactNode;
}

/** A team's logo and name, which lead to its page, with its sport and the way to its league. */
export const TeamHead = ({ team: { teamId, teamName, teamLogo, sportName }, league, children }: TeamHeadProps) => (
  <View style={styles.head}>
    <Pressed onPress={() => openTeam(teamId)} aria-label={teamName}>
      <Thumbnail source={teamLogo} style={styles.logo} />
    </Pressed>
    <View style={styles.names}>
      <Pressed onPress={() => openTeam(teamId)}>
        <Text lg numberOfLines={1} style={styles.name}>
          {teamName}
        </Text>
      </Pressed>
      <View style={styles.place}>
        <Text note numberOfLines={1}>
          {league ? `${sportName} /` : sportName}
        </Text>
        {league && (
          <Pressed onPress={() => openLeague(league.leagueId)} hitSlop={8} style={styles.league}>
            <Text note numberOfLines={1} style={{ color: AppColors.brand.primary }}>
              {league.leagueName}
            </Text>
          </Pressed>
        )}
      </View>
      {children}
    </View>
  </View>
);

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  logo: { width: 52, height: 52, borderRadius: 26 },
  names: { flex: 1, gap: 3 },
  name: { fontWeight: '700' },
  place: { flexDirection: 'row', gap: 4 },
  league: { flexShrink: 1 },
});
