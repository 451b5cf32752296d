import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { type Call, sendOnce } from '@/core/api/sendOnce';
import { type UploadedPhoto, uploadPhoto } from '@/core/api/uploadPhoto';
import type { PickedPhoto } from '@/platform/photos';
import type { ActivityComment, ActivityFeedItem, ActivityObj, ActivityPage } from './records';

type Id = number | string;

/** Ids come as numbers and as texts. */
export const isSame = (one: unknown, other: unknown) => String(one) === String(other);
const isIn = (list: { id: Id }[], { id }: { id: Id }) => list.some(one => isSame(one.id, id));
/** What a list goes on with behind those that are known. */
export const addedTo = <Entry extends { id: Id }>(known: Entry[], list: Entry[]): Entry[] =>
  list.slice(list.findLastIndex(entry => isIn(known, entry)) + 1);

interface ActivityPageRequest {
  tagType: number;
  tagId: string;
  moreActivityCount: number;
  alreadyShowCount: number;
  lastActivityDate?: string;
}

/** What a post is about, and what it says. */
interface NewActivity {
  entityId: string;
  entityType: number;
  schoolId: Id;
  text: string;
  allowReply: boolean;
  photoPaths: string[];
}

/** The server takes every way to send a post from one form; a feed uses none but its own. */
const messageOf = ({ entityId, entityType, schoolId, text, allowReply, photoPaths }: NewActivity) => ({
  activityTags: [{ id: `${entityId}-${entityType}`, name: 'CurrentTag' }],
  allowreply: allowReply,
  attachedFileUrls: '',
  currentTagId: entityId,
  currentTagType: entityType,
  facebookAccessToken: '',
  facebookMessageText: '',
  messageBody: text,
  messageSubject: '',
  photoUrls: photoPaths.join('|'),
  recipientsList: [],
  schoolId,
  selectedFacebookAccountIds: '',
  sendEmail: false,
  sendFacebook: false,
  sendText: false,
  sendTwitter: false,
  sendtoUrl: '',
  videoUrl: '',
});

const ask =
  <Input extends Record<string, any>, Data = unknown>(path: string) =>
  (input: Input, onSuccess: OnSuccess<Data>, onFailure: OnFailure) =>
    ApiService.post(`/v3/activityfeed/${path}`, input, onSuccess, onFailure);

interface SentActivity {
  activityVo: ActivityFeedItem;
}

const MEMBERS_COMMENT = 1;
const LATEST = 10;

export const ActivityFeedService = {
  getActivityList: ask<ActivityPageRequest, ActivityPage>('getactivitymessage'),
  /** `known` are the posts that the feed shows. */
  sendActivityMessage(
    activity: NewActivity,
    known: ActivityFeedItem[],
    onSuccess: OnSuccess<SentActivity>,
    onFailure: OnFailure,
  ) {
    const { entityId: tagId, entityType: tagType, text } = activity;
    const message = messageOf(activity);
    const send: Call<SentActivity> = (...ends) =>
      ApiService.post('/v3/activityfeed/sendactivitymessage', message, ...ends);
    const isIt = ({ canDeleteActivity, messageContent }: ActivityObj) =>
      canDeleteActivity && messageContent.messageBody.trim() === text.trim();
    const find: Call<SentActivity | undefined> = (onFound, onFailed) => {
      const search = ({ activityFeedList }: ActivityPage) => {
        const activityVo = addedTo(known, [...activityFeedList].reverse()).find(item => isIt(item.activityObj));
        onFound(activityVo && { activityVo });
      };
      const latest = { tagType, tagId, moreActivityCount: LATEST, alreadyShowCount: 0 };
      ActivityFeedService.getActivityList(latest, search, onFailed);
    };
    sendOnce(`feed ${tagId} ${tagType}`, JSON.stringify(message), send, find, onSuccess, onFailure);
  },
  deleteActivity: ask<{ activityId: Id; activityType: number; id: Id }>('deleteactivitymessage'),
  /** `known` are the comments that the post shows. */
  addActivityComment(
    activityId: string,
    commentContent: string,
    known: ActivityComment[],
    onSuccess: OnSuccess<ActivityComment>,
    onFailure: OnFailure,
  ) {
    const comment = { activityId, commentContent, commentType: MEMBERS_COMMENT };
    const send: Call<ActivityComment> = (...ends) =>
      ApiService.post('/v3/activityfeed/addactivitycomment', comment, ...ends);
    const isIt = ({ canDelete, commentText }: ActivityComment) =>
      canDelete && commentText.trim() === commentContent.trim();
    const find: Call<ActivityComment | undefined> = (onFound, onFailed) => {
      const search = (all: ActivityComment[]) => onFound(addedTo(known, all).find(isIt));
      ActivityFeedService.loadActivityComments({ activityId, isLoadAllComments: true }, search, onFailed);
    };
    sendOnce(`comment ${activityId}`, commentContent, send, find, onSuccess, onFailure);
  },
  deleteActivityComment: ask<{ activityId: Id; id: Id }>('deleteactivitycomment'),
  setActivityReplying: ask<{ activityId: Id; allowReply: boolean }>('setactivityreplying'),
  /** Every comment of a post, or the latest few. */
  loadActivityComments: ask<{ activityId: Id; isLoadAllComments: boolean }, ActivityComment[]>('loadactivitycomments'),
  deleteFile: ask<{ filePath: string }>('deletefile'),

  postPhotoToServer(photo: PickedPhoto, uploadPath: string, onSuccess: OnSuccess<UploadedPhoto>, onFailure: OnFailure) {
    const fields = { UploadType: '0', folder: `/${uploadPath}` };
    uploadPhoto('postFileToServer', photo, fields, onSuccess, onFailure);
  },
};
