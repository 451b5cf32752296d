import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Picker } from '@/ui/components/picker/Picker';
import { Input, Text, ThemeVariables } from '@/ui/kit';
import { pickOf, pickText } from './picks';
import type { PickEmGame, Picks } from './records';

const SCORES = [
  ['homescorekey', 'HomeScore'],
  ['awayscorekey', 'AwayScore'],
] as const;

interface OpenGameProps {
  game: PickEmGame;
  picks: Picks;
  onPick: (key: string, value: string) => void;
  /** The placeholder of the score fields. By default, each field shows its own name. */
  scorePrompt?: string;
  texts?: 'screens.league.sportEvent' | 'screens.league.editSportEventResult';
}

/** Lets a member predict the winner of a game, or staff enter it. A tiebreaker also has fields for its score. */
export function OpenGame({ game, picks, onPick, scorePrompt, texts = 'screens.league.sportEvent' }: OpenGameProps) {
  const label = t(`${texts}.ChooseWinner`);
  return (
    <>
      <View style={styles.row}>
        <Text>{`${label}: `}</Text>
        <Picker
          iosHeader={label}
          // A tie can't be chosen here, but it may have been entered elsewhere. The placeholder shows it.
          placeholder={pickText(picks, game)}
          selectedValue={pickOf(picks, game) ?? ''}
          onValueChange={value => onPick(String(game.id).toLowerCase(), value)}
        >
          <Picker.Item label={t(`${texts}.PleaseSelect`)} value="" />
          <Picker.Item label={game.home} value="home" />
          <Picker.Item label={game.away} value="away" />
        </Picker>
      </View>
      {game.isTiebreaker &&
        SCORES.map(([key, text]) => (
          <View key={key} style={styles.row}>
            <Text>{`${t(`${texts}.${text}`)}: `}</Text>
            <Input
              placeholder={scorePrompt ?? t(`${texts}.${text}`)}
              accessibilityLabel={t(`${texts}.${text}`)}
              value={picks[key] ?? ''}
              keyboardType="numeric"
              autoCorrect={false}
              autoCapitalize="none"
              onChangeText={score => onPick(key, score)}
              style={{ minWidth: 0 }}
            />
          </View>
        ))}
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    borderTopWidth: 1,
    borderTopColor: ThemeVariables.listBorderColor,
  },
});
