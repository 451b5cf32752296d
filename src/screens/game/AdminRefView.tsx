import { useState } from 'react';
import { View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import type { InGame, RouteWith } from '@/core/navigation/pageParams';
import { Routes } from '@/core/navigation/Routes';
import { type TextKey, t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { MenuCard } from '@/ui/components/lists/MenuCard';
import { ListItem, Text } from '@/ui/kit';
import type { GameInfo, GameNavParams } from './records';
import type { GameFlags } from './service';

const { app } = Routes;
const TEXTS = 'screens.game.default';

interface AdminRefViewProps {
  /** The parameters that opened the game's page. */
  game: GameNavParams;
  info: GameInfo;
  flags: GameFlags;
}

type Tool = [route: RouteWith<InGame>, icon: string, title: TextKey, note: TextKey];

/** The tools for staff and officials. */
export function AdminRefView({ game, info, flags }: AdminRefViewProps) {
  const [isChoosing, setChoosing] = useState(false);
  const { teamHome, teamAway, schoolId: networkId } = info;
  const title = `${teamHome.name} VS ${teamAway.name}`;
  const tools: (Tool | false)[] = [
    [app.liveScoreSheet, 'create', `${TEXTS}.liveScoreSheet`, `${TEXTS}.liveScoreSheetTip`],
    [app.editGameScore, 'list-outline', `${TEXTS}.editScore`, `${TEXTS}.editScoreTip`],
    [app.game.editAttendance, 'star', `${TEXTS}.EditAttendance`, `${TEXTS}.EditAttendanceTips`],
    [app.game.editStats, 'newspaper-sharp', `${TEXTS}.EditStats`, `${TEXTS}.EditStatsTips`],
    flags.useJerseyNumbers && [
      app.game.editJerseyNumber,
      'shirt',
      `${TEXTS}.JerseyNumber`,
      `${TEXTS}.JerseyNumberTips`,
    ],
    flags.enableSwipeCard && [
      app.game.swipeCardCheckIn,
      'card',
      `${TEXTS}.swipeCardCheckIn`,
      `${TEXTS}.swipeCardCheckInTip`,
    ],
    [app.game.scanCheckIn, 'scan-sharp', `${TEXTS}.scanCheckIn`, `${TEXTS}.scanCheckInTip`],
  ];
  const manage = (id: string) => {
    setChoosing(false);
    NavigationService.navigateToPage(app.team.self, { id, selectedTab: 'roster' });
  };
  return (
    <View style={{ padding: 10, gap: 8 }}>
      <MenuCard
        icon="people"
        title={t(`${TEXTS}.manageRoster`)}
        note={t(`${TEXTS}.manageRosterTip`)}
        onPress={() => setChoosing(true)}
      />
      {tools
        .filter(tool => !!tool)
        .map(([route, icon, text, note]) => (
          <MenuCard
            key={route}
            icon={icon}
            title={t(text)}
            note={t(note)}
            onPress={() => NavigationService.navigateToPage(route, { ...game, networkId, title })}
          />
        ))}
      <Dialog visible={isChoosing} closeWhenTapOutside tapOutsideCloseCallBack={() => setChoosing(false)}>
        <Dialog.Header>
          <Text strong>{t(`${TEXTS}.selectTeamToManage`)}</Text>
        </Dialog.Header>
        {/* The teams of a playoff game may not be known yet, so there is no page to open. */}
        <ListItem disabled={!teamHome.id} onPress={() => manage(teamHome.id)}>
          <Text numberOfLines={1}>{teamHome.name}</Text>
        </ListItem>
        <ListItem last disabled={!teamAway.id} onPress={() => manage(teamAway.id)}>
          <Text numberOfLines={1}>{`${teamAway.name} ${t(`${TEXTS}.away`)}`}</Text>
        </ListItem>
      </Dialog>
    </View>
  );
}
