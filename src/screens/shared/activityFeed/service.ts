import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { type UploadedPhoto, uploadPhoto } from '@/core/api/uploadPhoto';
import type { PickedPhoto } from '@/platform/photos';
import type { ActivityComment, ActivityFeedItem, ActivityPage } from './records';

type Id = number | string;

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

const MEMBERS_COMMENT = 1;

export const ActivityFeedService = {
  getActivityList: ask<ActivityPageRequest, ActivityPage>('getactivitymessage'),
  sendActivityMessage(
    activity: NewActivity,
    onSuccess: OnSuccess<{ activityVo: ActivityFeedItem }>,
    onFailure: OnFailure,
  ) {
    ApiService.post('/v3/activityfeed/sendactivitymessage', messageOf(activity), onSuccess, onFailure);
  },
  deleteActivity: ask<{ activityId: Id; activityType: number; id: Id }>('deleteactivitymessage'),
  addActivityComment(
    activityId: string,
    commentContent: string,
    onSuccess: OnSuccess<ActivityComment>,
    onFailure: OnFailure,
  ) {
    const comment = { activityId, commentContent, commentType: MEMBERS_COMMENT };
    ApiService.post('/v3/activityfeed/addactivitycomment', comment, onSuccess, onFailure);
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
