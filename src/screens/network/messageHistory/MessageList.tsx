import { StyleSheet } from 'react-native';
import type { ExecutedAction } from '@/core/store/slice';
import { t } from '@/i18n';
import { SwipeButton } from '@/ui/components/inputs/SwipeButton';
import { SwipeRow } from '@/ui/components/inputs/SwipeRow';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { PagedList } from '@/ui/components/lists/PagedList';
import { CheckBox, ListItem, Text } from '@/ui/kit';
import type { MessageHistoryListVm, MessageHistoryRow } from './actions';
import { dayOrTime } from './dayOrTime';

const TEXTS = 'screens.network.messageHistory';

interface MessageListProps {
  vm: MessageHistoryListVm;
  /** The IDs of the checked rows. Undefined if there are no checkboxes. */
  checked?: string[];
  load?: ExecutedAction<any, { pageIndex: number }>;
  isDeleting?: boolean;
  onLoad: (page: number, pageSize?: number) => void;
  onPress: (row: MessageHistoryRow) => void;
  onDelete: (row: MessageHistoryRow) => void;
}

/** Sent messages, or drafts. */
export function MessageList({ vm, checked, load, isDeleting, onLoad, onPress, onDelete }: MessageListProps) {
  const { messageHistoryList: rows, total, pageIndex, pageSize } = vm;
  const isRefreshing = load?.isExecuting && load.pageIndex === 0;
  return (
    <PagedList
      data={rows}
      extraData={checked ?? isDeleting}
      keyExtractor={({ id }) => String(id)}
      renderItem={({ item }) => {
        const row = (
          <ListItem
            onPress={() => onPress(item)}
            {...(checked && { role: 'checkbox', 'aria-checked': checked.includes(item.id) })}
            style={styles.row}
          >
            {checked && (
              <CheckBox
                checked={checked.includes(item.id)}
                onPress={() => onPress(item)}
                aria-hidden
                focusable={false}
                style={styles.check}
              />
            )}
            <Text numberOfLines={1} style={{ flex: 1 }}>
              {item.subject || t(`${TEXTS}.NoSubject`)}
            </Text>
            <Text note>{dayOrTime(item.sendDate)}</Text>
          </ListItem>
        );
        if (checked) return row;
        const hidden = (close: () => void) => (
          <SwipeButton danger close={close} isLoading={isDeleting} onPress={() => onDelete(item)}>
            {t(`${TEXTS}.Delete`)}
          </SwipeButton>
        );
        return (
          <SwipeRow key={item.id} actions={hidden}>
            {row}
          </SwipeRow>
        );
      }}
      ListEmptyComponent={<EmptyState picture="messages" text={t(`${TEXTS}.NoRecordsYet`)} />}
      hasMore={(rows?.length ?? 0) < total}
      loadingMore={isRefreshing ? undefined : load}
      onLoadMore={() => onLoad(pageIndex + 1, pageSize)}
      refreshing={isRefreshing}
      onRefresh={() => onLoad(0)}
    />
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 54, gap: 10 },
  check: { marginLeft: 0, marginRight: 0 },
});
