import { defineSlice, emptySlice, loading, operation, type SliceState, type StartAction } from '@/core/store/slice';
import type { ActivityFeedItem, ActivityFeedVm, ActivityObj, PostActivityPhoto } from './records';
import { ActivityFeedService, addedTo, isSame } from './service';

/** The post that is being written. */
export interface PostDraft {
  showPostActivityModal: boolean;
  postActivityMessage: string;
  postActivityPhotos: PostActivityPhoto[];
  postAllowReply: boolean;
}
const EMPTY_DRAFT: PostDraft = {
  showPostActivityModal: false,
  postActivityMessage: '',
  postActivityPhotos: [],
  postAllowReply: true,
};

export interface ActivityFeedState extends SliceState<ActivityFeedVm> {
  postActivityHelperObj: PostDraft;
}
const INITIAL_STATE: ActivityFeedState = { ...emptySlice(), postActivityHelperObj: EMPTY_DRAFT };

const prefix = 'screens.components.activityFeed';

const changeFeed = (state: ActivityFeedState, fields: Partial<ActivityFeedVm>): ActivityFeedState => ({
  ...state,
  viewModel: { ...state.viewModel, ...fields } as ActivityFeedVm,
});
const listOf = ({ viewModel }: ActivityFeedState): ActivityFeedItem[] => viewModel?.activityFeedList ?? [];

const changeActivity = (
  state: ActivityFeedState,
  id: unknown,
  change: (activity: ActivityObj) => Partial<ActivityObj>,
) =>
  changeFeed(state, {
    activityFeedList: listOf(state).map(item =>
      isSame(item.id, id) ? { ...item, activityObj: { ...item.activityObj, ...change(item.activityObj) } } : item,
    ),
  });

const changeDraft = (state: ActivityFeedState, fields: Partial<PostDraft>): ActivityFeedState => ({
  ...state,
  postActivityHelperObj: { ...state.postActivityHelperObj, ...fields },
});
const isDraft = ({ postActivityHelperObj }: ActivityFeedState, { text }: StartAction) =>
  postActivityHelperObj.postActivityMessage === text;
const changePhotos = (state: ActivityFeedState, change: (photos: PostActivityPhoto[]) => PostActivityPhoto[]) =>
  changeDraft(state, { postActivityPhotos: change(state.postActivityHelperObj.postActivityPhotos) });

const ofActivity = {
  about: ({ activityId }: { activityId: number | string }) => String(activityId),
  args: (vo: { activityId: number | string }) => ({ vo }),
};

export const activityFeed = defineSlice(
  prefix,
  INITIAL_STATE,
  {
    loadMoreActivity: loading(ActivityFeedService.getActivityList, {
      args: ({ alreadyShowCount }) => ({ alreadyShowCount }),
      adds: ({ alreadyShowCount }) => alreadyShowCount > 0,
      done: (state: ActivityFeedState, { data, start }) => {
        const shown = start.alreadyShowCount > 0 ? listOf(state) : [];
        return changeFeed(state, {
          // Where others have written since, a page begins with posts that are shown already.
          activityFeedList: [...shown, ...addedTo(shown, data.activityFeedList)],
          showMore: data.showMore,
          isUserCanPostActivity: data.isUserCanPostActivity,
          activityHideDays: data.activityHideDays,
          displayActivityCount: data.displayActivityCount,
        });
      },
    }),

    sendActivityMessage: operation(ActivityFeedService.sendActivityMessage, {
      args: ({ text }) => ({ text }),
      done: (state: ActivityFeedState, { data, start }) => ({
        ...changeFeed(state, { activityFeedList: [...addedTo(listOf(state), [data.activityVo]), ...listOf(state)] }),
        // What was written meanwhile stays.
        postActivityHelperObj: isDraft(state, start) ? EMPTY_DRAFT : state.postActivityHelperObj,
      }),
      // The form may have been closed by then.
      failed: (state: ActivityFeedState, { start }) =>
        isDraft(state, start) ? changeDraft(state, { showPostActivityModal: true }) : state,
    }),
    deleteActivity: operation(ActivityFeedService.deleteActivity, {
      ...ofActivity,
      done: (state: ActivityFeedState, { start }) =>
        changeFeed(state, { activityFeedList: listOf(state).filter(({ id }) => !isSame(id, start.about)) }),
    }),
    setActivityReplying: operation(ActivityFeedService.setActivityReplying, {
      ...ofActivity,
      done: (state: ActivityFeedState, { start }) =>
        changeActivity(state, start.about, () => ({ allowReply: start.vo.allowReply })),
    }),

    addActivityComment: operation(ActivityFeedService.addActivityComment, {
      args: (activityId, text) => ({ activityId, text }),
      done: (state: ActivityFeedState, { data, start }) =>
        changeActivity(state, start.activityId, ({ latestCommentList, commentsCount }) => {
          if (!latestCommentList) return {};
          const added = addedTo(latestCommentList, [data]);
          return { latestCommentList: [...latestCommentList, ...added], commentsCount: commentsCount + added.length };
        }),
    }),
    deleteActivityComment: operation(ActivityFeedService.deleteActivityComment, {
      ...ofActivity,
      done: (state: ActivityFeedState, { start }) =>
        changeActivity(state, start.about, ({ latestCommentList, commentsCount }) => ({
          latestCommentList: latestCommentList?.filter(({ id }) => !isSame(id, start.vo.id)),
          commentsCount: Math.max(commentsCount - 1, 0),
        })),
    }),
    loadActivityComments: loading(ActivityFeedService.loadActivityComments, {
      ...ofActivity,
      done: (state: ActivityFeedState, { data, start }) =>
        changeActivity(state, start.about, () => ({ latestCommentList: data })),
    }),

    /** A photo is uploaded as soon as it is picked. One that can't be leaves the post, so that no post lacks it unseen. */
    uploadImage: operation(ActivityFeedService.postPhotoToServer, {
      reads: true,
      args: photo => ({ tempSrc: photo.uri }),
      started: (state: ActivityFeedState, { runNumber, tempSrc }) =>
        changePhotos(state, photos => [...photos, { id: runNumber, tempSrc, serverPath: null, path: null }]),
      done: (state: ActivityFeedState, { data, start }) =>
        changePhotos(state, photos =>
          photos.map(photo => (photo.id === start.runNumber ? { ...photo, ...data } : photo)),
        ),
      failed: (state: ActivityFeedState, { start }) =>
        changePhotos(state, photos => photos.filter(({ id }) => id !== start.runNumber)),
    }),
    deleteUploadFile: operation(ActivityFeedService.deleteFile, {
      reads: true,
      args: ({ filePath }) => ({ filePath }),
      done: (state: ActivityFeedState, { start }) =>
        changePhotos(state, photos => photos.filter(({ serverPath }) => serverPath !== start.filePath)),
    }),
  },
  {
    [`${prefix}.togglePostActivityModal`]: (state, { data }) => changeDraft(state, data),
    [`${prefix}.updateViewModel`]: (state, { data }) => changeFeed(state, data),
  },
);

export const changePostActivityData = (data: Partial<PostDraft>) => ({
  type: `${prefix}.togglePostActivityModal`,
  data,
});
/** Opens the form, with nothing left of an earlier post. */
export const startPost = (postAllowReply: boolean) =>
  changePostActivityData({ ...EMPTY_DRAFT, postAllowReply, showPostActivityModal: true });
export const updateViewModel = (data: Partial<ActivityFeedVm>) => ({ type: `${prefix}.updateViewModel`, data });
