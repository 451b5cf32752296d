import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { FloatingVideo, PlaceHolder } from '@/ads/video/FloatingVideo';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { defineSlice, emptySlice } from '@/core/store/slice';
import { type TextKey, t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { Content, Icon, Pressable, Text, Thumbnail } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { isBye } from '../../shared/bracket/bracketDate';
import { DateCell } from '../../shared/bracket/GameBox';
import { type BracketGame, type PlayoffBracket, PlayoffGameStatus, playoffView } from '../../shared/bracket/records';
import { openGame } from '../openGame';
import { PlayoffTabs } from '../PlayoffTabs';

const TEXTS = 'screens.playoff.schedule';

const playoffSchedule = defineSlice(TEXTS, emptySlice<PlayoffBracket>(), { loadScreenView: playoffView() });

const STATUS_TEXTS: Record<number, TextKey> = {
  [PlayoffGameStatus.CANCELLED]: `${TEXTS}.cancelled`,
  [PlayoffGameStatus.RESCHEDULED]: `${TEXTS}.rescheduled`,
  [PlayoffGameStatus.SCORE_PENDING]: `${TEXTS}.scorePending`,
  [PlayoffGameStatus.SCORE_DISPUTED]: `${TEXTS}.scoreDisputed`,
  [PlayoffGameStatus.AWAITING_SCORES]: `${TEXTS}.awaitingScores`,
};

type Rounds = PlayoffBracket['winnerRoundGameList'];

/** A league's playoff as a list of its games. */
class Schedule extends AuthorizedScreen<typeof playoffSchedule> {
  readonly routeName = Routes.app.playoff.schedule;

  load = () =>
    this.dispatch(playoffSchedule.actions.loadScreenViewAsync(this.navParams.playoffId, ENTITY_TYPE.PLAYOFF));

  private renderRounds(title: string, rounds: Rounds, firstGame?: BracketGame, thirdPlace?: BracketGame[] | null) {
    if (!rounds?.length) return null;
    return (
      <>
        <ListHeader text={title} />
        {rounds.map(({ key, roundName, vLevel, gameList }) => (
          <View key={key} style={styles.round}>
            <Text note style={{ paddingVertical: 6 }}>
              {roundName}
            </Text>
            {[...(gameList ?? []), ...((vLevel === rounds.length && thirdPlace) || [])].map(game => (
              <Fragment key={game.id}>
                <GameLine game={game} />
                {game === firstGame && <AdsUnit position="Content" />}
              </Fragment>
            ))}
          </View>
        ))}
      </>
    );
  }

  private renderGames({ winnerRoundGameList, loserRoundGameList, thirdRoundGame }: PlayoffBracket) {
    const rounds = [...(winnerRoundGameList ?? []), ...(loserRoundGameList ?? [])];
    const firstGame = rounds.flatMap(({ gameList }) => gameList ?? [])[0];
    return (
      <Content grayBg>
        {this.renderRounds(t(`${TEXTS}.winner`), winnerRoundGameList, firstGame, thirdRoundGame?.gameList)}
        {this.renderRounds(t(`${TEXTS}.loser`), loserRoundGameList, firstGame)}
        <PlaceHolder />
      </Content>
    );
  }

  render() {
    const { viewModel } = this.props.localState;
    return (
      <ScreenFrame
        title={<PlayoffTabs shown="schedule" playoffId={this.navParams.playoffId} />}
        onBack={this.goBack}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        footer={
          <>
            <AdsUnit />
            <FloatingVideo visible />
          </>
        }
      >
        {viewModel && this.renderGames(viewModel)}
      </ScreenFrame>
    );
  }
}

function GameLine({ game }: { game: BracketGame }) {
  const score1 = Number.parseFloat(game.team1Score ?? '');
  const score2 = Number.parseFloat(game.team2Score ?? '');
  const hasTeams = Boolean(game.team1Id || game.team2Id) && !isBye(game);
  const status = hasTeams ? STATUS_TEXTS[game.status] : undefined;
  return (
    <Pressable onPress={() => openGame(game)} style={styles.game}>
      <View style={styles.teams}>
        <TeamLine name={game.team1Name} icon={game.team1Icon} score={game.team1Score} hasWon={score1 > score2} />
        <TeamLine name={game.team2Name} icon={game.team2Icon} score={game.team2Score} hasWon={score2 > score1} />
      </View>
      <View style={styles.date}>
        <DateCell game={game} page="schedule" />
        {status && (
          <Text xs center>
            {t(status)}
          </Text>
        )}
      </View>
    </Pressable>
  );
}

const TeamLine = (team: { name?: string; icon?: string; score?: string; hasWon: boolean }) => (
  <View style={styles.team}>
    <Thumbnail small source={team.icon} style={{ backgroundColor: AppColors.brand.primary }} />
    <Text numberOfLines={1} style={{ flex: 1 }}>
      {team.name || t(`${TEXTS}.Tba`)}
    </Text>
    <Text style={team.hasWon ? { color: AppColors.brand.webWin } : { color: AppColors.textSecondary }}>
      {team.score}
    </Text>
    <View style={{ width: 12 }}>{team.hasWon && <Icon name="caret-back" style={{ fontSize: 12 }} />}</View>
  </View>
);

const styles = StyleSheet.create({
  round: { paddingHorizontal: 10, paddingBottom: 10 },
  game: {
    flexDirection: 'row',
    backgroundColor: '#fff',
    borderBottomWidth: 1,
    borderBottomColor: AppColors.background,
  },
  teams: { flex: 1, gap: 8, padding: 8, borderRightWidth: 1, borderRightColor: AppColors.background },
  team: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  date: { width: 84, alignItems: 'center', justifyContent: 'center', gap: 4, padding: 4 },
});

export const ScheduleScreen = connectScreen(playoffSchedule, Schedule);
