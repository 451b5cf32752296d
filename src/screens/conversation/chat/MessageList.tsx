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
  /** Whether the server has older messages. */
  hasOlder: boolean;
  userId?: string;
  /** Tells who is typing. */
  typingText?: string;
  /** The progress of loading older messages. */
  loadingMore?: Progress;
  onLoadMore: () => void;
  onPress: () => void;
  onLongPress: (entry: ChatEntry) => void;
}

/** The messages, with the newest at the bottom. Because of `memo`, they aren't rendered again while the user types. */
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
  // When the user has sent a message, scroll to it, even if they were reading older ones.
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
