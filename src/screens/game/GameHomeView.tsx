import { View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { IconRow } from '@/ui/components/lists/IconRow';
import { LinkRow } from '@/ui/components/lists/LinkRow';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { MapPlace } from '@/ui/components/media/MapPlace';
import { Icon, ListItem, Text } from '@/ui/kit';

const { app } = Routes;
const TEXTS = 'screens.game.views.home';

export interface GameHomeVm {
  id: number | string;
  /** The `gameType`. */
  type: number;
  /** 1: the member may report the score; 2: the member may confirm or dispute it. */
  action: number;
  gameDateStr: string;
  facilityName: string;
  surfaceName: string;
  facilityLocation: string;
  facilityLat?: number | string | null;
  facilityLon?: number | string | null;
  showFacilityLocation: boolean;
  facilityImagePath?: string;
  league: { id: string; name: string; logo?: string };
  isPlayoffGame: boolean;
  /** Empty if the game isn't part of a playoff. */
  playoffsId: string;
  playoffsName?: string;
  team1Id: string;
  team1Name: string;
  team1Logo32?: string;
  team2Id: string;
  team2Name: string;
  team2Logo32?: string;
}

export const openBracket = ({ playoffsId }: GameHomeVm) =>
  NavigationService.navigateToPage(app.playoff.bracket, { playoffId: playoffsId });

/** When and where a game is played, in which league and by whom. */
export function GameHomeView({ viewModel }: { viewModel: GameHomeVm }) {
  const { league, facilityName, surfaceName } = viewModel;
  return (
    <>
      <AdsUnit position="Native" />
      <ListHeader text={t(`${TEXTS}.GameInfo`)} />
      <View style={{ backgroundColor: '#fff' }}>
        <IconRow icon="time-outline" text={viewModel.gameDateStr} />
        <MapPlace
          lat={viewModel.facilityLat}
          lon={viewModel.facilityLon}
          picture={viewModel.showFacilityLocation ? viewModel.facilityImagePath : undefined}
          pictureHeight={80}
        >
          <View style={{ flex: 1, gap: 3, paddingVertical: 8 }}>
            <Text>{[facilityName, surfaceName].filter(Boolean).join(',')}</Text>
            <Text note>{viewModel.facilityLocation}</Text>
          </View>
        </MapPlace>
      </View>
      <ListHeader text={t(`${TEXTS}.LeagueInfo`)} />
      <LinkRow
        picture={league.logo}
        text={league.name}
        onPress={() => NavigationService.navigateToPage(app.league.self, { id: league.id })}
      />
      {viewModel.isPlayoffGame && (
        <>
          <ListHeader text={t(`${TEXTS}.BracketInfo`)} />
          <ListItem onPress={() => openBracket(viewModel)} style={{ gap: 12 }}>
            <Icon name="trophy-outline" muted style={{ width: 48, textAlign: 'center' }} />
            <Text numberOfLines={1} style={{ flex: 1 }}>
              {viewModel.playoffsName}
            </Text>
            <Icon name="chevron-forward-sharp" xs xsGrey />
          </ListItem>
        </>
      )}
      <ListHeader text={t(`${TEXTS}.TeamsInfo`)} />
      <TeamRow
        id={viewModel.team1Id}
        logo={viewModel.team1Logo32}
        name={`${viewModel.team1Name ?? ''} ${t(`${TEXTS}.home`)}`}
      />
      <TeamRow
        id={viewModel.team2Id}
        logo={viewModel.team2Logo32}
        name={`${viewModel.team2Name ?? ''} ${t(`${TEXTS}.away`)}`}
      />
    </>
  );
}

/** The teams of a playoff game may not be known yet, so there is no page to open. */
const TeamRow = ({ id, logo = '', name }: { id: string; logo?: string; name: string }) => (
  <LinkRow
    picture={logo}
    text={name}
    numberOfLines={2}
    right={id ? undefined : <View />}
    disabled={!id}
    onPress={() => NavigationService.navigateToPage(app.team.self, { id })}
  />
);
