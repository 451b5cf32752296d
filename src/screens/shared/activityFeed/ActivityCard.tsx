/*
 * Draws one post of a feed: its author, text, photos, a line about replies, and the comments it
 * holds at the moment. It keeps no state of its own. Taps go to the parent through
 * `ActivityControls`, and the card changes when it gets a changed `activity`. Whether the comments
 * can be expanded or folded follows from the post's total count and the length of the list at
 * hand.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Avatar } from '@/ui/components/media/Avatar';
import { Icon, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { CommentLine } from './CommentLine';
import { calendarTime } from './calendarTime';
import { PhotoGrid } from './PhotoGrid';
import type { ActivityComment, ActivityObj } from './records';

const TEXTS = 'screens.components.activityFeed';
/** The number of comments that the server sends with a post. If no more are shown, there is nothing to collapse. */
const LATEST = 3;

export interface ActivityControls {
  openMenu: (activity: ActivityObj) => void;
  openPhotos: (photos: string[], first: number) => void;
  reply: (activity: ActivityObj) => void;
  /**
   * `all` is true to load all comments of the post, and false to fold them.
   */
  loadComments: (activity: ActivityObj, all: boolean) => void;
  deleteComment: (activity: ActivityObj, comment: ActivityComment) => void;
}

interface ActivityCardProps {
  activity: ActivityObj;
  /**
   * Applies to the whole feed, while `allowReply` belongs to one post. If false, the count and the
   * expand link are gone too, but the comments at hand are still listed.
   */
  enableReply: boolean;
  controls: ActivityControls;
}

/** A post with its photos and its latest comments. */
export function ActivityCard({ activity, enableReply, controls }: ActivityCardProps) {
  const { creatorName, creatorLogo, createTime, messageContent, latestCommentList: comments } = activity;
  // The grid and the viewer get the same array, so the index of a tapped photo fits both.
  const photos = (messageContent.messagePhotoList ?? []).map(({ imageUrl }) => imageUrl);
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <Avatar photo={creatorLogo} />
        <View style={{ flex: 1 }}>
          <Text strong numberOfLines={1}>
            {creatorName}
          </Text>
          <Text note>{calendarTime(createTime)}</Text>
        </View>
        {activity.canDeleteActivity && (
          <Pressable onPress={() => controls.openMenu(activity)} hitSlop={10} aria-label={t('components.frame.menu')}>
            <Icon name="ellipsis-horizontal" muted xs />
          </Pressable>
        )}
      </View>
      <Text style={{ lineHeight: 20 }}>{messageContent.messageBody}</Text>
      <PhotoGrid photos={photos} label={creatorName} onOpen={index => controls.openPhotos(photos, index)} />
      {enableReply && <ReplyLine activity={activity} controls={controls} />}
      {!!comments?.length && (
        <View>
          {comments.map(comment => (
            <CommentLine
              key={comment.id}
              comment={comment}
              onDelete={() => controls.deleteComment(activity, comment)}
            />
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * The empty view with `flex: 1` takes the free space, which keeps the reply button at the right
 * edge.
 */
function ReplyLine({ activity, controls }: Omit<ActivityCardProps, 'enableReply'>) {
  const { commentsCount: count, latestCommentList, allowReply } = activity;
  // Without a list, the total stands in for the number shown, so the line doesn't offer to expand.
  const shown = latestCommentList?.length ?? count;
  // With 3 of 5 comments at hand, the link expands and asks for all. With 5 of 5 it folds. With 2
  // of 2 there is no link.
  const canFold = shown === count && count > LATEST;
  return (
    <View style={styles.line}>
      <Text note>{t(`${TEXTS}.commentsCount`, { count, suffix: count > 1 ? 's' : '' })}</Text>
      {(shown < count || canFold) && (
        <Pressable onPress={() => controls.loadComments(activity, !canFold)} hitSlop={10}>
          <Text note style={{ color: AppColors.brand.info }}>
            {t(canFold ? `${TEXTS}.collapseComments` : `${TEXTS}.expandComments`)}
          </Text>
        </Pressable>
      )}
      <View style={{ flex: 1 }} />
      {allowReply && (
        <Pressable
          onPress={() => controls.reply(activity)}
          aria-label={t(`${TEXTS}.inputReplies`)}
          style={styles.reply}
        >
          <Icon name="chatbubble-outline" muted xs />
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginTop: 8, padding: 12, gap: 8, backgroundColor: '#fff' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  reply: { width: 80, height: 36, alignItems: 'flex-end', justifyContent: 'center' },
});
