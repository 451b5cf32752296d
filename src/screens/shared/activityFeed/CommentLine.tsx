import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Avatar } from '@/ui/components/media/Avatar';
import { Icon, Pressable, Text, ThemeVariables } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { calendarTime } from './calendarTime';
import type { ActivityComment } from './records';

export const CommentLine = ({ comment, onDelete }: { comment: ActivityComment; onDelete: () => void }) => (
  <View style={styles.comment}>
    <Avatar photo={comment.creatorPhoto} />
    <View style={{ flex: 1, gap: 2 }}>
      <Text note>{calendarTime(comment.commentTime)}</Text>
      <Text>
        <Text strong>{`${comment.creatorName}: `}</Text>
        {comment.commentText}
      </Text>
    </View>
    {comment.canDelete && (
      <Pressable onPress={onDelete} hitSlop={10} aria-label={t('screens.components.activityFeed.delete')}>
        <Icon name="trash-outline" xs style={{ color: AppColors.brand.danger }} />
      </Pressable>
    )}
  </View>
);

const styles = StyleSheet.create({
  comment: {
    flexDirection: 'row',
    gap: 10,
    paddingVertical: 8,
    borderTopWidth: 1,
    borderTopColor: ThemeVariables.listBorderColor,
  },
});
