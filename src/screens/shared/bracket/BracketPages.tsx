import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { BracketRounds, type RoundsProps } from './BracketRounds';
import { type BracketGame, hasLoserBracket } from './records';
import { type BracketPageName, changeBracket, changeRound, type ShownRounds, shownIndex } from './rounds';

interface BracketPagesProps<Game extends BracketGame> extends RoundsProps<Game> {
  page: BracketPageName;
  shown: ShownRounds;
  dispatch: (action: { type: string }) => void;
  /** Shown above the rounds. */
  notice?: ReactNode;
}

/** A playoff, round by round. If it has a loser bracket, the user can switch between the two brackets. */
export function BracketPages<Game extends BracketGame>({
  page,
  shown,
  dispatch,
  notice,
  ...rounds
}: BracketPagesProps<Game>) {
  const isLoser = !shown.showWinnerBracket;
  return (
    <View style={{ flex: 1 }}>
      {hasLoserBracket(rounds.bracket) && (
        <View role="tablist" style={styles.switch}>
          {([true, false] as const).map(isWinner => (
            <Pressable
              key={String(isWinner)}
              role="tab"
              aria-selected={isWinner !== isLoser}
              onPress={() => dispatch(changeBracket(page, isWinner))}
              style={[styles.half, isWinner !== isLoser && { borderBottomColor: AppColors.brand.primary }]}
            >
              <Text center muted={isWinner === isLoser}>
                {t(`${page}.${isWinner ? 'winner' : 'loser'}`)}
              </Text>
            </Pressable>
          ))}
        </View>
      )}
      {notice}
      <BracketRounds
        {...rounds}
        isLoser={isLoser}
        index={shownIndex(shown)}
        onChange={index => dispatch(changeRound(page, shown, index))}
        thirdGameText={t(`${page}.thirdGame`)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  switch: { flexDirection: 'row', backgroundColor: '#fff' },
  half: {
    flex: 1,
    marginHorizontal: 30,
    paddingVertical: 12,
    borderBottomWidth: 3,
    borderBottomColor: 'transparent',
  },
});
