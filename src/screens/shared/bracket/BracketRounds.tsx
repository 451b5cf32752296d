import { type ReactNode, useEffect, useRef, useState } from 'react';
import { PanResponder, ScrollView, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import {
  type BracketLayout,
  hasLineTo,
  isLastLevel,
  lineFrom,
  nextRoundTop,
  PAGE_TOP,
  STEP,
  useBracketWidths,
} from './layout';
import { type BracketGame, hasLoserBracket, type PlayoffBracket } from './records';

const TAB_WIDTH = 85;
const SWIPE = 40;

export interface RoundsProps<Game extends BracketGame> {
  bracket: PlayoffBracket<Game>;
  layout: BracketLayout;
  /** Also called for the games of the next round, with `isNext`. They are partly visible at the right. */
  renderGame: (game: Game, isNext: boolean) => ReactNode;
  /** Shown below the last round of the winner bracket. */
  footer?: ReactNode;
}

interface BracketRoundsProps<Game extends BracketGame> extends RoundsProps<Game> {
  isLoser: boolean;
  /** The index of the round that is shown. */
  index: number;
  onChange: (index: number) => void;
  /** Shown above each game for the third place. */
  thirdGameText: string;
}

/** Shows one round of a bracket at a time. The user changes the round with a swipe, or with a tap on its name. */
export function BracketRounds<Game extends BracketGame>(props: BracketRoundsProps<Game>) {
  const { bracket, isLoser, index, onChange, layout, renderGame, thirdGameText, footer } = props;
  const rounds = (isLoser ? bracket.loserRoundGameList : bracket.winnerRoundGameList) ?? [];
  const room = layout.height + layout.gap;
  const width = useBracketWidths();

  const turn = useRef<(by: number) => void>(undefined);
  turn.current = by => rounds[index + by] && onChange(index + by);
  const [swipe] = useState(() =>
    PanResponder.create({
      onMoveShouldSetPanResponderCapture: (_event, { dx, dy }) => Math.abs(dx) > 10 && Math.abs(dx) > 2 * Math.abs(dy),
      onPanResponderRelease: (_event, { dx }) => {
        if (Math.abs(dx) > SWIPE) turn.current?.(dx < 0 ? 1 : -1);
      },
    }),
  );

  const tabs = useRef<ScrollViewInstance>(null);
  useEffect(() => {
    tabs.current?.scrollTo({ x: (index + 0.5) * TAB_WIDTH - width.page / 2 });
  }, [index, width.page]);

  // The switch between the brackets underlines the chosen one. Below it, the names of the rounds have no such line.
  const isBelowSwitch = hasLoserBracket(bracket);
  const chosenColor = isBelowSwitch ? AppColors.textPrimary : AppColors.brand.primary;
  const round = rounds[index];
  const next = rounds[index + 1];
  const isLast = !isLoser && index === rounds.length - 1;
  const line = (style: object) => <View style={[styles.line, style]} />;
  return (
    <View style={{ flex: 1 }}>
      <View role="tablist">
        <ScrollView
          ref={tabs}
          horizontal
          showsHorizontalScrollIndicator={false}
          style={[styles.tabs, isBelowSwitch && { backgroundColor: AppColors.textGrey }]}
        >
          {rounds.map(({ key, roundName }, at) => (
            <Pressable
              key={key}
              role="tab"
              aria-selected={at === index}
              onPress={() => onChange(at)}
              style={[styles.tab, at === index && !isBelowSwitch && { borderBottomColor: AppColors.brand.primary }]}
            >
              <Text xs style={{ color: at === index ? chosenColor : AppColors.textSecondary }}>
                {roundName}
              </Text>
            </Pressable>
          ))}
        </ScrollView>
      </View>
      <View style={styles.games} {...swipe.panHandlers}>
        <ScrollView key={`${isLoser}-${index}`} contentContainerStyle={[styles.page, { minHeight: 3 * room }]}>
          {round?.gameList?.map(game => {
            const to = next && lineFrom(bracket, game, isLoser);
            const middle = layout.height / 2;
            return (
              <View
                key={game.id}
                style={{
                  width: width.game,
                  height: layout.height,
                  marginBottom: layout.gap,
                  marginLeft: !isLoser && isLastLevel(bracket, game) ? 20 : 0,
                }}
              >
                {renderGame(game, false)}
                {to && line({ left: width.game, top: middle, width: 10, height: 2 })}
                {to &&
                  line({
                    left: width.game + 9,
                    top: to === 'up' ? middle - room / 2 : middle,
                    width: 2,
                    height: to === 'step' ? STEP : room / 2,
                  })}
              </View>
            );
          })}
          {next?.gameList?.map(game => (
            <View
              key={game.id}
              style={{
                position: 'absolute',
                left: width.game + 30,
                top: nextRoundTop(layout, game, isLoser),
                width: width.game,
                height: layout.height,
              }}
            >
              {hasLineTo(game, isLoser) && line({ left: -11, top: layout.height / 2, width: 11, height: 2 })}
              {renderGame(game, true)}
            </View>
          ))}
          {isLast &&
            bracket.thirdRoundGame?.gameList?.map(game => (
              <View key={game.id} style={{ width: width.game }}>
                <Text note style={styles.caption}>
                  {thirdGameText}
                </Text>
                {renderGame(game, false)}
              </View>
            ))}
          {isLast && footer}
        </ScrollView>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Without these, a swipe with the mouse selects text, and a browser uses swipes with a finger for itself.
  games: { flex: 1, userSelect: 'none', touchAction: 'pan-y' } as object,
  tabs: { flexGrow: 0, flexShrink: 0, backgroundColor: '#fff', userSelect: 'none' } as object,
  tab: {
    minHeight: 44,
    minWidth: TAB_WIDTH,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 15,
    borderBottomWidth: 3,
    borderBottomColor: 'transparent',
  },
  page: { padding: 10, paddingTop: PAGE_TOP, overflow: 'hidden' },
  line: { position: 'absolute', backgroundColor: '#ccc' },
  caption: { paddingLeft: 2, paddingBottom: 6, fontStyle: 'italic', textDecorationLine: 'underline' },
});
