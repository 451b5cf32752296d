import { ACTIVITY_TYPE, CODES } from '../../src/core/AppConstants';
import type {
  ActivityFeedItem,
  ActivityFeedVm,
  ActivityPage,
  ActivityComment as CommentRow,
} from '../../src/screens/shared/activityFeed/records';
import type { SentActivity } from '../../src/screens/shared/activityFeed/service';
import { asInstant, db, nameOf, networkIdOf, networksOf } from '../db';
import type { Activity, ActivityComment, Game } from '../db/records';
import { ApiError, type Context, post } from '../router';
import { isUploadedPicture } from './uploads';

/** The posts about a game, and their comments. */

const PAGE_SIZE = 10;
const LATEST_COMMENTS = 3;

export const gameTag = ({ id, type }: Game) => `${id}-${type === 0 ? 11 : 12}`;

const schoolIdOf = (tag: string) => networkIdOf(db.games.get(tag.split('-')[0]));

/** Only members of the game's school can post. */
const mayPost = (context: Context, tag: string) =>
  networksOf(context.requireMember()).some(({ id }) => id === schoolIdOf(tag));

/** Authors can delete their own posts and comments, and the staff can delete all. */
const mayDelete = (context: Context, { tag }: Activity, authorId: string) =>
  context.requireMember().id === authorId || context.isStaff(schoolIdOf(tag));

function commentView(
  context: Context,
  activity: Activity,
  { id, memberId, text, createdOn }: ActivityComment,
): CommentRow {
  const member = db.members.get(memberId);
  return {
    id,
    creatorName: nameOf(member),
    creatorPhoto: member.photo,
    commentTime: asInstant(createdOn),
    commentText: text,
    canDelete: mayDelete(context, activity, memberId),
  };
}

function activityView(context: Context, activity: Activity): ActivityFeedItem {
  const creator = db.members.get(activity.creatorId);
  return {
    id: activity.id,
    createdTime: asInstant(activity.createdOn),
    activityObj: {
      id: activity.id,
      activityType: ACTIVITY_TYPE.MESSAGE,
      creatorName: nameOf(creator),
      creatorLogo: creator.photo,
      createTime: asInstant(activity.createdOn),
      canDeleteActivity: mayDelete(context, activity, activity.creatorId),
      allowReply: activity.allowsReplies,
      commentsCount: activity.comments.length,
      latestCommentList: activity.comments
        .slice(-LATEST_COMMENTS)
        .map(comment => commentView(context, activity, comment)),
      messageContent: {
        contentId: activity.id,
        messageBody: activity.text,
        messagePhotoList: activity.photos.map(imageUrl => ({ imageUrl })),
      },
    },
  };
}

/** A page of posts, newest first. `shown` is the number of posts that the app already has. */
function pageOf(context: Context, tag: string, count = PAGE_SIZE, shown = 0): ActivityPage {
  const activities = db.activities.where(activity => activity.tag === tag).reverse();
  return {
    activityFeedList: activities.slice(shown, shown + count).map(activity => activityView(context, activity)),
    showMore: activities.length > shown + count,
    isUserCanPostActivity: mayPost(context, tag),
    activityHideDays: 0,
    displayActivityCount: PAGE_SIZE,
  };
}

/** The first page of a feed, with the folder for uploads. */
export const feedView = (context: Context, tag: string): ActivityFeedVm => ({
  ...pageOf(context, tag),
  uploadPath: `~/Images/Activities/${tag}`,
});

const requireText = (value: unknown) => {
  if (!String(value ?? '')) throw new ApiError(1, 'There is nothing to post.');
  return String(value);
};

function requireEditableActivity(context: Context): Activity {
  const activity = db.activities.get(context.input.activityId);
  if (!mayDelete(context, activity, activity.creatorId))
    throw new ApiError(CODES.ACCESS_VIOLATION, 'This post is not yours.');
  return activity;
}

export const gameFeed = [
  post('/v3/activityfeed/getactivitymessage', context => {
    const { tagId, tagType, moreActivityCount, alreadyShowCount } = context.input;
    return pageOf(
      context,
      `${tagId}-${tagType}`,
      Number(moreActivityCount) || PAGE_SIZE,
      Number(alreadyShowCount) || 0,
    );
  }),

  post('/v3/activityfeed/sendactivitymessage', (context): SentActivity => {
    const member = context.requireMember();
    const { activityTags, messageBody, photoUrls, allowreply } = context.input;
    const tag = String(activityTags?.[0]?.id);
    if (!mayPost(context, tag)) throw new ApiError(CODES.MUST_BE_SCHOOL_MEMBER, 'Please join the school first.');
    const photos = String(photoUrls ?? '')
      .split('|')
      .filter(Boolean);
    if (!photos.every(isUploadedPicture)) throw new ApiError(1, 'A picture was not uploaded.');
    const activity = db.activities.add({
      id: db.activities.nextNumber(),
      tag,
      creatorId: member.id,
      createdOn: new Date(),
      text: requireText(messageBody),
      photos,
      allowsReplies: !!allowreply,
      comments: [],
    });
    return { activityVo: activityView(context, activity) };
  }),
  post('/v3/activityfeed/deleteactivitymessage', context => db.activities.remove(requireEditableActivity(context).id)),
  post('/v3/activityfeed/setactivityreplying', context => {
    requireEditableActivity(context).allowsReplies = !!context.input.allowReply;
  }),

  post('/v3/activityfeed/addactivitycomment', context => {
    const member = context.requireMember();
    const activity = db.activities.get(context.input.activityId);
    if (!activity.allowsReplies) throw new ApiError(1, 'Nobody can reply to this post any more.');
    const id = Math.max(0, ...db.activities.all.flatMap(activity => activity.comments.map(one => one.id))) + 1;
    const comment = { id, memberId: member.id, text: requireText(context.input.commentContent), createdOn: new Date() };
    activity.comments.push(comment);
    return commentView(context, activity, comment);
  }),
  post('/v3/activityfeed/deleteactivitycomment', context => {
    const activity = db.activities.get(context.input.activityId);
    const comment = activity.comments.find(({ id }) => String(id) === String(context.input.id));
    if (comment && !mayDelete(context, activity, comment.memberId))
      throw new ApiError(CODES.ACCESS_VIOLATION, 'This comment is not yours.');
    activity.comments = activity.comments.filter(one => one !== comment);
  }),
  post('/v3/activityfeed/loadactivitycomments', context => {
    context.requireMember();
    const activity = db.activities.get(context.input.activityId);
    const from = context.input.isLoadAllComments ? 0 : -LATEST_COMMENTS;
    return activity.comments.slice(from).map(comment => commentView(context, activity, comment));
  }),

  // The sandbox deletes no pictures here, because it loses them anyway when it stops.
  post('/v3/activityfeed/deletefile', context => void context.requireMember()),
];
