import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PlaceHolder } from '@/ads/video/FloatingVideo';
import { t } from '@/i18n';
import type { Progress } from '@/ui/components/frame/Loaded';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { PagedList } from '@/ui/components/lists/PagedList';
import { Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { entriesOf, type TimelineEntry } from './entries';
import type { LiveHistory } from './records';

const TEXTS = 'screens.game.views.live';

interface TimelineProps {
  history: LiveHistory;
  loadingMore?: Progress;
  /** Called when the user pulls the list down. Call `end` when the reload has ended. */
  onRefresh: (end: () => void) => void;
  onLoadMore: () => void;
}

/** The list of a game's events so far. */
export function Timeline({ history: { historyList, historyCount }, onRefresh, ...more }: TimelineProps) {
  const [isPulled, setPulled] = useState(false);
  const refresh = () => {
    setPulled(true);
    onRefresh(() => setPulled(false));
  };
  const entries = useMemo(() => entriesOf(historyList ?? []), [historyList]);
  const hasMore = (historyList?.length ?? 0) < historyCount;
  return (
    <PagedList
      {...more}
      refreshing={isPulled}
      onRefresh={refresh}
      data={entries}
      keyExtractor={({ key }) => key}
      renderItem={({ item }) => <Entry entry={item} />}
      hasMore={hasMore}
      loadedCount={historyList?.length}
      contentContainerStyle={{ paddingTop: 12 }}
      growsAtTop
      ListEmptyComponent={<EmptyState picture="games" text={t(`${TEXTS}.noData`)} />}
      ListFooterComponent={
        <>
          {!hasMore && entries.length > 0 && (
            <Text note center>
              {t(`${TEXTS}.noMore`)}
            </Text>
          )}
          <PlaceHolder />
        </>
      }
    />
  );
}

const Entry = ({ entry: { time, title, description } }: { entry: TimelineEntry }) => (
  <View style={styles.entry}>
    <Text xs center style={styles.time}>
      {time}
    </Text>
    <View style={styles.line}>
      <View style={styles.dot} />
    </View>
    <View style={styles.bubble}>
      <Text xs strong>
        {title}
      </Text>
      {!!description && <Text xs>{description}</Text>}
    </View>
  </View>
);

const DOT = 8;
const styles = StyleSheet.create({
  entry: { flexDirection: 'row', paddingRight: 12 },
  time: { width: 52, paddingTop: 8 },
  line: { width: 2, marginHorizontal: DOT / 2, backgroundColor: AppColors.textGreyDark },
  dot: {
    position: 'absolute',
    top: 12,
    left: 1 - DOT / 2,
    width: DOT,
    height: DOT,
    borderRadius: DOT / 2,
    backgroundColor: AppColors.textSecondary,
  },
  bubble: { flex: 1, marginLeft: 8, marginBottom: 16, padding: 10, gap: 4, borderRadius: 10, backgroundColor: '#fff' },
});
