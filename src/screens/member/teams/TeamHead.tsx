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
  /** Shown after the sport, on the same line. */
  league?: { leagueId: string; leagueName: string };
  /** Shows the logo above the name and across the card's upper edge, instead of beside the name. */
  isLogoAbove?: boolean;
  children?: ReactNode;
}

/** A team's logo and name, which open the team's page, with its sport and a link to its league. */
export function TeamHead({ team, league, isLogoAbove = false, children }: TeamHeadProps) {
  const { teamId, teamName, teamLogo, sportName } = team;
  return (
    <View style={isLogoAbove ? styles.column : styles.row}>
      {/* Only for taps. Keyboards and screen readers use the name, which opens the same page. */}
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
