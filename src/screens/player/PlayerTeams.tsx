import { View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { LinkRow } from '@/ui/components/lists/LinkRow';
import { Text } from '@/ui/kit';
import type { PastTeamEntry } from '../shared/member/records';

const TEXTS = 'screens.member.views.playerTeams';
const JOIN_REQUEST = 0;

/** The member's teams, without those that the member has only asked to join. */
export function PlayerTeams({ teams }: { teams: PastTeamEntry[] }) {
  const joined = teams.filter(({ joinedType }) => joinedType !== JOIN_REQUEST);
  if (joined.length === 0) return <EmptyState picture="teams" text={t(`${TEXTS}.noTeams`)} />;
  return joined.map(({ teamId, teamName, teamLogo = null, sportName, joinedDate }) => (
    <LinkRow
      key={teamId}
      text={teamName}
      note={sportName}
      picture={teamLogo}
      onPress={() => NavigationService.navigateToPage(Routes.app.team, { id: teamId })}
      right={
        <View style={{ alignItems: 'flex-end', gap: 3 }}>
          <Text>{joinedDate}</Text>
          <Text note>{t(`${TEXTS}.joinDate`)}</Text>
        </View>
      }
    />
  ));
}
