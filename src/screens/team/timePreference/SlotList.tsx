import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Loaded, type Progress } from '@/ui/components/frame/Loaded';
import { PagedList } from '@/ui/components/lists/PagedList';
import { Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { SlotItem } from './SlotItem';
import type { SlotRow, SlotView } from './slots';

const TEXTS = 'screens.team.timePreference';
const HEADINGS = { week: ['day', 'duration'], detail: ['times', 'addedTimes'] } as const;

interface SlotListProps {
  view: SlotView;
  rows?: SlotRow[];
  loading?: Progress;
  onRetry: () => void;
  /** How many more time slots of a week the team may mark as unavailable. */
  marksLeft: number;
  isMarking: (row: SlotRow) => boolean;
  onMark: (row: SlotRow) => void;
}

export function SlotList({ view, rows, loading, onRetry, marksLeft, isMarking, onMark }: SlotListProps) {
  const [first, second] = HEADINGS[view];
  return (
    <Loaded progress={loading} onRetry={onRetry}>
      {rows && (
        <PagedList
          data={rows}
          keyExtractor={row => row.key}
          renderItem={({ item }) => <SlotItem row={item} isExecuting={isMarking(item)} action={onMark} />}
          extraData={isMarking}
          ListHeaderComponent={
            <>
              <View style={styles.note}>
                <Text xs center style={styles.line}>
                  {`${t(`${TEXTS}.clickthe`)} `}
                  <Text xs success strong>
                    {t(`${TEXTS}.greenButton`)}
                  </Text>
                  {` ${t(`${TEXTS}.buttonbelowto`)}`}
                </Text>
                <Text xs center style={styles.line}>
                  {`${t(`${TEXTS}.youcanmarkupto`)} `}
                  <Text lg strong style={{ color: AppColors.brand.info }}>
                    {marksLeft}
                  </Text>
                  {` ${t(`${TEXTS}.timesasunavailable`)}`}
                </Text>
              </View>
              <View style={styles.headings}>
                <Text note style={{ flex: 2 }}>
                  {t(`${TEXTS}.${first}`)}
                </Text>
                <Text note style={styles.second}>
                  {t(`${TEXTS}.${second}`)}
                </Text>
              </View>
            </>
          }
        />
      )}
    </Loaded>
  );
}

const styles = StyleSheet.create({
  note: { margin: 10, padding: 10, borderRadius: 8, backgroundColor: '#e3f0fa' },
  line: { lineHeight: 22 },
  headings: { flexDirection: 'row', gap: 8, paddingHorizontal: 12, paddingBottom: 6 },
  // As wide as the text and the button of a row.
  second: { flex: 4, paddingRight: 58 },
});
