import { View } from 'react-native';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { STRINGS } from '@/core/AppValues';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { defineSlice, emptySlice } from '@/core/store/slice';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { Pressable } from '@/ui/kit';
import { BracketPages } from '../../shared/bracket/BracketPages';
import { BoxNotes, GameBox, slotsOf } from '../../shared/bracket/GameBox';
import { PLAYOFF_LAYOUT } from '../../shared/bracket/layout';
import { type BracketGame, type PlayoffBracket, playoffView } from '../../shared/bracket/records';
import { FIRST_ROUNDS, roundHandlers } from '../../shared/bracket/rounds';
import { openGame } from '../openGame';
import { PlayoffTabs } from '../PlayoffTabs';

const PAGE = 'screens.playoff.bracket';

const playoffBracket = defineSlice(
  PAGE,
  { ...emptySlice<PlayoffBracket>(), ...FIRST_ROUNDS },
  { loadScreenView: playoffView() },
  roundHandlers(PAGE),
);

/** A league's playoff, round by round. */
class Bracket extends AuthorizedScreen<typeof playoffBracket> {
  readonly routeName = Routes.app.playoff.bracket;

  load = () => this.dispatch(playoffBracket.actions.loadScreenViewAsync(this.navParams.playoffId, ENTITY_TYPE.PLAYOFF));

  private renderGame = (game: BracketGame) => {
    const { team1Name, team2Name, facility, surface } = game;
    const hidesByes = this.props.localState.viewModel?.bracketSettings === 1;
    if (hidesByes && (team1Name === STRINGS.BYE || team2Name === STRINGS.BYE)) return null;
    const place = [facility?.name, surface?.name].filter(Boolean).join(' , ');
    return (
      <View>
        <BoxNotes left={game.vMatchId} right={game.team1Note} />
        <Pressable onPress={() => openGame(game)}>
          <GameBox game={game} slots={slotsOf(game)} />
        </Pressable>
        <BoxNotes left={place} right={game.team2Note} />
      </View>
    );
  };

  render() {
    const { viewModel } = this.props.localState;
    return (
      <ScreenFrame
        title={<PlayoffTabs shown="bracket" playoffId={this.navParams.playoffId} />}
        onBack={this.goBack}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
      >
        {viewModel && (
          <BracketPages
            page={PAGE}
            bracket={viewModel}
            shown={this.props.localState}
            dispatch={this.dispatch}
            layout={PLAYOFF_LAYOUT}
            renderGame={this.renderGame}
          />
        )}
      </ScreenFrame>
    );
  }
}

export const BracketScreen = connectScreen(playoffBracket, Bracket);
