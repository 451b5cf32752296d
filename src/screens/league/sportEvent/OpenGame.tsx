import { StyleSheet, View } from 'react-native';
import { type TextKey, t } from '@/i18n';
import { Picker } from '@/ui/components/picker/Picker';
import { Input, Text } from '@/ui/kit';
import { pickOf } from './picks';
import type { PickEmGame, Picks } from './records';

const TEXTS = 'screens.league.sportEvent';
const SCORES: [key: string, label: TextKey][] = [
  ['homescorekey', `${TEXTS}.HomeScore`],
  ['awayscorekey', `${TEXTS}.AwayScore`],
];

interface OpenGameProps {
  game: PickEmGame;
  picks: Picks;
  onPick: (key: string, value: string) => void;
}

/** Where a member chooses who will win; of the tiebreaker the score is predicted too. */
export function OpenGame({ game, picks, onPick }: OpenGameProps) {
  const label = t(`${TEXTS}.ChooseWinner`);
  return (
    <>
      <View style={styles.row}>
        <Text>{`${label}: `}</Text>
        <Picker
          iosHeader={label}
          selectedValue={pickOf(picks, game) ?? ''}
          onValueChange={value => onPick(String(game.id).toLowerCase(), value)}
        >
          <Picker.Item label={t(`${TEXTS}.PleaseSelect`)} value="" />
          <Picker.Item label={game.home} value="home" />
          <Picker.Item label={game.away} value="away" />
        </Picker>
      </View>
      {game.isTiebreaker &&
        SCORES.map(([key, text]) => (
          <View key={key} style={styles.row}>
            <Text>{`${t(text)}: `}</Text>
            <Input
              placeholder={t(text)}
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
  row: { flexDirection: 'row', alignItems: 'center', borderTopWidth: 1, borderTopColor: '#eceef0' },
});
