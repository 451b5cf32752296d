import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { Text } from '@/ui/kit';

const TEXTS = 'screens.league.standing';
const LEGEND = [
  ['W', 'wins'],
  ['L', 'losses'],
  ['T', 'ties'],
  ['FD', 'forfeitsDefaults'],
  ['SR', 'sportsmanshipRating'],
  ['WPCT', 'winning'],
  ['PCT', 'pointsAverage'],
  ['GB', 'gamesBehind'],
  ['PF', 'pointsFor'],
  ['PA', 'pointsAgainst'],
  ['diff', 'differential'],
  ['STRK', 'streak'],
  ['TOTPTS', 'totalPoints'],
] as const;

/** Explains the column names of the standings. */
export const Legend = () => (
  <>
    <ListHeader text={t(`${TEXTS}.legend`)} />
    <View style={styles.notes}>
      {LEGEND.map(([caption, meaning]) => (
        <Text key={caption} xs style={styles.note}>
          <Text note>{t(`${TEXTS}.${caption}`)}</Text>
          {`: ${t(`${TEXTS}.${meaning}`)}`}
        </Text>
      ))}
    </View>
  </>
);

/** The criteria for the order of the teams, the most important one first. */
export const Criteria = ({ criteria }: { criteria?: string[] | null }) =>
  criteria?.length ? (
    <>
      <ListHeader text={t(`${TEXTS}.sportStandingTitle`)} />
      <View style={styles.notes}>
        {criteria.map((criterion, index) => (
          <Text key={criterion} note style={styles.note}>
            {`${index + 1}. ${criterion}`}
          </Text>
        ))}
      </View>
    </>
  ) : null;

const styles = StyleSheet.create({
  notes: { flexDirection: 'row', flexWrap: 'wrap', backgroundColor: '#fff', padding: 10, rowGap: 8 },
  note: { width: '50%', paddingRight: 8, lineHeight: 17 },
});
