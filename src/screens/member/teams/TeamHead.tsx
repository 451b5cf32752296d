import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { Pressable, Text, Thumbnail } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

const { app } = Routes;
export const openTeam = (id: string) => NavigationService.navigateToPage(app.team.self, { id });
export const openLeague = (id: string) => NavigationService.navigateToPage(app.league.self, { id });

interface TeamHeadProps {
  team: { teamId: string; teamName: string; teamLogo?: string; sportName: string };
  /** Follows the sport on the same line. */
  league?: { leagueId: string; leagueName: string };
  /** The logo stands above the name, over the upper edge of the card, instead of beside it. */
  isLogoAbove?: boolean;
  children?: ReactNode;
}

/** A team's logo and name, which lead to its page, with its sport and the way to its league. */
export function TeamHead({ team, league, isLogoAbove = false, children }: TeamHeadProps) {
  const { teamId, teamName, teamLogo, sportName } = team;
  return (
    <View style={isLogoAbove ? styles.column : styles.row}>
      {/* For a finger: the keyboard and screen readers take the name, which leads there too. */}
      <Pressable onPress={() => openTeam(teamId)} aria-hidden tabIndex={-1} style={isLogoAbove && styles.above}>
        <Thumbnail source={teamLogo} style={isLogoAbove ? styles.largeLogo : styles.logo} />
      </Pressable>
      <View style={isLogoAbove ? styles.centredNames : styles.names}>
        <Pressable onPress={() => openTeam(teamId)} style={styles.whole}>
          <Text lg numberOfLines={1} style={styles.name}>
            {teamName}
          </Text>
        </Pressable>
        <View style={styles.place}>
          <Text note numberOfLines={1}>
            {league ? `${sportName} /` : sportName}
          </Text>
          {league && (
            <Pressable onPress={() => openLeague(league.leagueId)} hitSlop={8} style={styles.league}>
              <Text note numberOfLines={1} style={{ color: AppColors.brand.primary }}>
                {league.leagueName}
              </Text>
            </Pressable>
          )}
        </View>
        {children}
      </View>
    </View>
  );
}

const LARGE = 64;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  column: { alignItems: 'center', gap: 6, padding: 12, paddingTop: 0 },
  logo: { width: 52, height: 52, borderRadius: 26 },
  above: { marginTop: -LARGE / 2 },
  largeLogo: { width: LARGE, height: LARGE, borderRadius: LARGE / 2, borderWidth: 3, borderColor: '#fff' },
  names: { flex: 1, gap: 3 },
  centredNames: { maxWidth: '100%', alignItems: 'center', gap: 3 },
  name: { fontWeight: '700' },
  place: { flexDirection: 'row', gap: 4, maxWidth: '100%' },
  whole: { maxWidth: '100%' },
  league: { flexShrink: 1 },
});
