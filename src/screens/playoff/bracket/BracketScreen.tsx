import { View } from 'react-native';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { defineSlice, emptySlice } from '@/core/store/slice';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { Pressed } from '@/ui/kit';
import { BracketRounds, BracketSwitch } from '../BracketRounds';
import { BoxNotes, GameBox, slotsOf } from '../GameBox';
import { PLAYOFF_LAYOUT } from '../layout';
import { PlayoffTabs } from '../PlayoffTabs';
import { type BracketGame, type PlayoffBracket, playoffView } from '../records';

const { app } = Routes;
const TEXTS = 'screens.playoff.bracket';
const BYE = 'Bye';
const PLAYOFF_GAME = 1;

const playoffBracket = defineSlice(TEXTS, emptySlice<PlayoffBracket>(), { loadScreenView: playoffView() });

interface State {
  isLoser: boolean;
  /** The rounds last shown of the winner and of the loser bracket. */
  rounds: [number, number];
}

/** A league's playoff, round by round. */
class Bracket extends AuthorizedScreen<typeof playoffBracket.initialState, object, State> {
  readonly routeName = app.playoff.bracket;
  state: State = { isLoser: false, rounds: [0, 0] };

  componentDidMount() {
    super.componentDidMount();
    if (this.isAdmitted()) this.load();
  }

  private load = () =>
    this.dispatch(playoffBracket.actions.loadScreenViewAsync(this.navParams.playoffId, ENTITY_TYPE.PLAYOFF));

  private showRound = (index: number) =>
    this.setState(({ isLoser, rounds: [winner, loser] }) => ({ rounds: isLoser ? [winner, index] : [index, loser] }));

  private renderGame = (game: BracketGame) => {
    const { team1Name, team2Name, facility, surface } = game;
    const hidesByes = this.props.localState.viewModel?.bracketSettings === 1;
    if (hidesByes && (team1Name === BYE || team2Name === BYE)) return null;
    const place = [facility?.name, surface?.name].filter(Boolean).join(' , ');
    return (
      <View>
        <BoxNotes left={game.vMatchId} right={game.team1Note} />
        <Pressed
          onPress={() => NavigationService.navigateToPage(app.game.self, { gameId: game.id, gameType: PLAYOFF_GAME })}
        >
          <GameBox game={game} slots={slotsOf(game)} />
        </Pressed>
        <BoxNotes left={place} right={game.team2Note} />
      </View>
    );
  };

  render() {
    const { viewModel } = this.props.localState;
    const { isLoser, rounds } = this.state;
    return (
      <ScreenFrame
        title={<PlayoffTabs shown="bracket" playoffId={this.navParams.playoffId} />}
        onBack={this.goBack}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
      >
        {viewModel && (
          <View style={{ flex: 1 }}>
            <BracketSwitch
              bracket={viewModel}
              isLoser={isLoser}
              winnerText={t(`${TEXTS}.winner`)}
              loserText={t(`${TEXTS}.loser`)}
              onChange={next => this.setState({ isLoser: next })}
            />
            <BracketRounds
              bracket={viewModel}
              isLoser={isLoser}
              index={rounds[isLoser ? 1 : 0]}
              onChange={this.showRound}
              layout={PLAYOFF_LAYOUT}
              renderGame={this.renderGame}
              thirdGameText={t(`${TEXTS}.thirdGame`)}
            />
          </View>
        )}
      </ScreenFrame>
    );
  }
}

export const BracketScreen = connectScreen(playoffBracket, Bracket);
