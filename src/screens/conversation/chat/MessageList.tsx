import { memo, useEffect, useRef } from 'react';
import { FlatList } from 'react-native';
import type { Progress } from '@/ui/components/frame/Loaded';
import { canLoadMore, LoadMore } from '@/ui/components/lists/LoadMore';
import { Text } from '@/ui/kit';
import type { ChatEntry } from './entries';
import { MessageRow } from './MessageRow';

interface MessageListProps {
  /** The oldest first. */
  messages: ChatEntry[];
  /** Whether the server has older ones. */
  hasOlder: boolean;
  userId?: string;
  /** Says who is writing. */
  typingText?: string;
  /** How the load of older messages goes. */
  loadingMore?: Progress;
  onLoadMore: () => void;
  onPress: () => void;
  onLongPress: (entry: ChatEntry) => void;
}

/** The messages, the newest at the bottom. Typing a new one draws none of them again. */
export const MessageList = memo(function MessageList({
  messages,
  hasOlder,
  userId,
  typingText,
  ...props
}: MessageListProps) {
  const list = useRef<FlatList>(null);
  const entries = [...messages].reverse();
  const [newest] = entries;
  const ownNewest = newest?.userId === userId ? newest?.id : undefined;
  // Whoever writes while reading older ones sees that the message is there.
  useEffect(() => {
    if (ownNewest) list.current?.scrollToOffset({ offset: 0 });
  }, [ownNewest]);
  const more = { progress: props.loadingMore, hasMore: hasOlder };
  return (
    <FlatList
      ref={list}
      inverted
      data={entries}
      keyExtractor={({ id }) => id}
      renderItem={({ item, index }) => (
        <MessageRow
          entry={item}
          older={entries[index + 1]}
          isOwn={item.userId === userId}
          onPress={props.onPress}
          onLongPress={props.onLongPress}
        />
      )}
      ListHeaderComponent={
        typingText ? (
          <Text style={{ paddingHorizontal: 10, paddingBottom: 6, fontSize: 14, color: '#767b80' }}>{typingText}</Text>
        ) : undefined
      }
      ListFooterComponent={<LoadMore {...more} onLoadMore={props.onLoadMore} />}
      onEndReachedThreshold={1}
      onEndReached={canLoadMore(more) ? props.onLoadMore : undefined}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={{ paddingVertical: 8 }}
    />
  );
});
