import dayjs from 'dayjs';
import { StyleSheet, View } from 'react-native';
import { isChinese } from '@/i18n';
import { isTouchBrowser } from '@/platform/pointer';
import { Avatar } from '@/ui/components/media/Avatar';
import { Pressable, Text } from '@/ui/kit';
import { AppColors, AppStyles } from '@/ui/styles';
import { type ChatEntry, isGroupedWith, showsTime } from './entries';
import { MessageText } from './MessageText';

interface MessageRowProps {
  entry: ChatEntry;
  /** The previous message. */
  older?: ChatEntry;
  isOwn: boolean;
  onPress: () => void;
  onLongPress: (entry: ChatEntry) => void;
}

export function MessageRow({ entry, older, isOwn, onPress, onLongPress }: MessageRowProps) {
  const isFirst = !isGroupedWith(entry, older);
  const color = isOwn ? AppColors.brand.primary : '#fff';
  const tail = isOwn
    ? [AppStyles.talkBubbleTriangleRight, { right: -8, borderLeftColor: color }]
    : [AppStyles.talkBubbleTriangle, { left: -8, borderRightColor: color }];
  return (
    <View>
      {showsTime(entry, older) && <TimeLabel time={entry.createdOn} />}
      <View style={[styles.row, isOwn && styles.own, isFirst && styles.first]}>
        <View style={styles.picture}>{isFirst && <Avatar photo={entry.userPicture} size={36} />}</View>
        <View style={[styles.message, isOwn && { alignItems: 'flex-end' }]}>
          {isFirst && (
            <Text note numberOfLines={1}>
              {entry.userName}
            </Text>
          )}
          <Pressable
            containsButtons
            onPress={onPress}
            onLongPress={() => onLongPress(entry)}
            style={[styles.bubble, { backgroundColor: color }]}
          >
            <View style={tail} />
            <MessageText html={entry.html} isOwn={isOwn} />
          </Pressable>
        </View>
      </View>
    </View>
  );
}

const TimeLabel = ({ time }: { time: string }) => (
  <Text center style={styles.time}>
    {dayjs(time)
      .format(isChinese() ? 'YYYY年M月D日 HH:mm:ss' : 'MMM D, YYYY h:mm:ss A')
      .toUpperCase()}
  </Text>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 14, paddingHorizontal: 10, paddingBottom: 4 },
  own: { flexDirection: 'row-reverse' },
  first: { paddingTop: 6 },
  picture: { width: 36 },
  message: { flex: 1, alignItems: 'flex-start', gap: 3, paddingRight: 0 },
  bubble: {
    maxWidth: '88%',
    minHeight: 34,
    borderRadius: 4,
    paddingHorizontal: 10,
    paddingVertical: 5,
    // In a browser, a long press would select the text instead of opening the options.
    ...(isTouchBrowser && ({ userSelect: 'none' } as object)),
  },
  time: { marginTop: 5, marginBottom: 10, fontSize: 12, fontWeight: '600', color: '#767b80' },
});
