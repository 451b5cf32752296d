import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { plainText } from '@/core/utils/messageHtml';
import { t } from '@/i18n';
import { SwipeButton } from '@/ui/components/inputs/SwipeButton';
import { SwipeRow } from '@/ui/components/inputs/SwipeRow';
import { Avatar } from '@/ui/components/media/Avatar';
import { ListItem, Text } from '@/ui/kit';
import type { ConversationRowVO } from './actions';

interface ConversationRowProps {
  row: ConversationRowVO;
  /** Asks the user whether to delete the conversation. Without this, the row has no hidden button. */
  onDelete?: () => void;
  isDeleting: boolean;
}

export function ConversationRow({ row, onDelete, isDeleting }: ConversationRowProps) {
  const { conversationId, subject, avatar, createdDate, lastestMessage } = row;
  const item = (
    <ListItem
      onPress={() => NavigationService.navigateToPage(Routes.app.conversation.chat, { conversationId, subject })}
      style={{ gap: 12 }}
    >
      <Avatar photo={avatar} size={48} />
      <View style={styles.texts}>
        <Text numberOfLines={1}>{subject}</Text>
        <Text note numberOfLines={1}>
          {plainText(lastestMessage).replace(/\s+/g, ' ')}
        </Text>
      </View>
      <Text note style={styles.date}>
        {createdDate}
      </Text>
    </ListItem>
  );
  if (!onDelete) return item;
  const hidden = (close: () => void) => (
    <SwipeButton danger close={close} isLoading={isDeleting} onPress={onDelete}>
      {t('screens.conversation.list.delete')}
    </SwipeButton>
  );
  return (
    <SwipeRow key={conversationId} actions={hidden}>
      {item}
    </SwipeRow>
  );
}

const styles = StyleSheet.create({
  texts: { flex: 1, gap: 4 },
  date: { alignSelf: 'flex-start', paddingTop: 4 },
});
