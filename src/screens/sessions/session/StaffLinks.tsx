import { View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import type { InSession, RouteWith } from '@/core/navigation/pageParams';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { MenuCard } from '@/ui/components/lists/MenuCard';
import type { SessionArea } from '../records';
import type { SessionInfo } from './records';

interface StaffLinksProps {
  area: SessionArea;
  session: SessionInfo;
  networkId: string;
  sessionId: string | number;
}

/** Links to the pages on which staff manage a session. */
export function StaffLinks({ area, session, networkId, sessionId }: StaffLinksProps) {
  const texts = `screens.${area}.session` as const;
  const routes = Routes.app[area];
  const open = (route: RouteWith<InSession>) => () =>
    NavigationService.navigateToPage(route, { networkId, sessionId, title: session.subject });
  return (
    <View style={{ padding: 10, gap: 8 }}>
      <MenuCard
        icon="star"
        title={t(`${texts}.editAttendance`)}
        note={t(`${texts}.editAttendanceTips`)}
        onPress={open(routes.editAttendance)}
      />
      <MenuCard
        icon="add"
        title={t(`${texts}.addParticipant`)}
        note={t(`${texts}.addParticipantTips`)}
        onPress={open(routes.addParticipant)}
      />
      {session.enableSwipeCard && (
        <MenuCard
          icon="card"
          title={t(`${texts}.swipeCardCheckIn`)}
          note={t(`${texts}.swipeCardCheckInTip`)}
          onPress={open(routes.swipeCardCheckIn)}
        />
      )}
      <MenuCard
        icon="scan-sharp"
        title={t(`${texts}.scanCheckIn`)}
        note={t(`${texts}.scanCheckInTip`)}
        onPress={open(routes.scanCheckIn)}
      />
    </View>
  );
}
