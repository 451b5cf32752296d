import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { t } from '@/i18n';
import { Icon, Text, ThemeVariables, Thumbnail } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { bracketDate } from './bracketDate';
import { useBracketWidths } from './layout';
import { type BracketGame, NOTE_ONLY } from './records';

/** One of the two teams in a bracket's game. */
export interface Slot {
  id?: string;
  name?: string;
  note?: string;
  seed?: string | number;
  icon?: string;
  score?: string | number;
  hasWon?: boolean;
  nameStyle?: StyleProp<TextStyle>;
}

export const slotsOf = (game: BracketGame): [Slot, Slot] => {
  const hasWon = (id?: string) => Boolean(id) && id === game.winnerId;
  return [
    {
      id: game.team1Id,
      name: game.team1Name,
      note: game.team1Note,
      seed: game.team1Seed,
      icon: game.team1Icon,
      score: game.team1Score,
      hasWon: hasWon(game.team1Id),
    },
    {
      id: game.team2Id,
      name: game.team2Name,
      note: game.team2Note,
      seed: game.team2Seed,
      icon: game.team2Icon,
      score: game.team2Score,
      hasWon: hasWon(game.team2Id),
    },
  ];
};

const Bar = ({ style }: { style?: object }) => <View style={[styles.bar, style]} />;

/** Seed, logo, name and score of a team, or grey bars if the team isn't known yet. */
export const SlotRow = ({ slot }: { slot: Slot }) => (
  <View style={styles.slot}>
    <View style={[styles.seed, { width: useBracketWidths().isSmall ? 19 : 25 }]}>
      {slot.id ? (
        <Text xs center>
          {slot.seed}
        </Text>
      ) : (
        <Bar style={{ width: 15 }} />
      )}
    </View>
    {slot.id ? (
      <Thumbnail source={slot.icon} style={[styles.logo, { backgroundColor: AppColors.brand.primary }]} />
    ) : (
      <View style={[styles.logo, { backgroundColor: ThemeVariables.brandGreyLight }]} />
    )}
    <View style={{ flex: 1, paddingHorizontal: 5 }}>
      {slot.id ? (
        <Text xs numberOfLines={1} style={[!slot.hasWon && { color: AppColors.textSecondary }, slot.nameStyle]}>
          {slot.id === NOTE_ONLY ? slot.note : slot.name}
        </Text>
      ) : (
        <Bar />
      )}
    </View>
    <Text xs style={slot.hasWon && { fontWeight: '700' }}>
      {slot.score}
    </Text>
    <View style={styles.winner}>{slot.hasWon && <Icon name="caret-back" style={styles.triangle} />}</View>
  </View>
);

/** The keys of the texts for a game's date. */
const DATE_TEXTS = {
  bracket: {
    final: 'screens.playoff.bracket.final',
    tba: 'screens.playoff.bracket.tba',
    day: 'screens.playoff.bracket.daySuffix',
  },
  schedule: {
    final: 'screens.playoff.schedule.final',
    tba: 'screens.playoff.schedule.Tba',
    day: 'screens.playoff.schedule.daySuffix',
  },
} as const;

/** When a game is played. A bracket shows it in small text, and shows a grey bar if the date is unknown. */
export function DateCell({ game, page = 'bracket' }: { game: BracketGame; page?: keyof typeof DATE_TEXTS }) {
  const isBracket = page === 'bracket';
  const texts = DATE_TEXTS[page];
  const date = bracketDate(game);
  if (date === 'none') return isBracket ? <Bar style={{ width: 45 }} /> : <Text center>--</Text>;
  const lines =
    date === 'final'
      ? t(texts.final)
      : // A language with a word for the day, such as Chinese, needs no English ending such as "th".
        `${date.month} ${date.day}${t(texts.day) || date.ordinal}\n${date.time ?? t(texts.tba)}`;
  return (
    <Text xs={isBracket} center>
      {lines}
    </Text>
  );
}

/** A game of a bracket: its two teams, and when it is played. */
export const GameBox = ({ slots, game, style }: { slots: [Slot, Slot]; game: BracketGame; style?: object }) => (
  <View style={[styles.box, style]}>
    <View style={styles.teams}>
      {slots.map((slot, index) => (
        <SlotRow key={index} slot={slot} />
      ))}
    </View>
    <View style={[styles.date, { width: useBracketWidths().isSmall ? 52 : 70 }]}>
      <DateCell game={game} />
    </View>
  </View>
);

/** The small line above or below a box. */
export const BoxNotes = ({ left, right }: { left?: ReactNode; right?: ReactNode }) => (
  <View style={styles.notes}>
    <Text xs muted numberOfLines={1} style={{ flex: 1 }}>
      {left}
    </Text>
    {!!right && (
      <Text xs muted rightAlign numberOfLines={1} style={{ flex: 1 }}>
        {right}
      </Text>
    )}
  </View>
);

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    borderRadius: 4,
    backgroundColor: '#fff',
    boxShadow: '0 2px 3px rgba(0,0,0,.1)',
  },
  teams: { flex: 1, borderRightWidth: 1, borderRightColor: AppColors.background },
  date: { alignItems: 'center', justifyContent: 'center' },
  slot: { flexDirection: 'row', alignItems: 'center', paddingLeft: 5, paddingVertical: 4 },
  seed: { paddingRight: 5, alignItems: 'center' },
  logo: { width: 24, height: 24, borderRadius: 12 },
  bar: { height: 5, backgroundColor: ThemeVariables.brandGreyLight },
  winner: { width: 13 },
  triangle: { fontSize: 13 },
  notes: { flexDirection: 'row', alignItems: 'center', height: 16, paddingHorizontal: 2, gap: 10 },
});
