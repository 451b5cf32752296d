import dayjs from 'dayjs';
import { View } from 'react-native';
import { Icon, ListItem, Text } from '@/ui/kit';
import type { AppPushMessage } from './actions';

interface MessageRowProps {
  message: AppPushMessage;
  isRead: boolean;
  onPress: () => void;
}

export const MessageRow = ({ message, isRead, onPress }: MessageRowProps) => (
  <ListItem onPress={onPress}>
    <View style={{ flex: 1, gap: 4 }}>
      <Text numberOfLines={1} muted={isRead}>
        {message.message}
      </Text>
      <Text note>{dayjs(message.addedOn).format('MMM D, YYYY, h:mm A')}</Text>
    </View>
    <Icon name="chevron-forward" xs muted />
  </ListItem>
);
