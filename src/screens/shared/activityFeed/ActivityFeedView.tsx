/*
 * Shows the posts about one entity, and lets members post, comment, send photos and delete. The
 * posts and the draft of a new one are in the page's store, while the open comment, the photo
 * viewer and the last own post are state of the component. Taps dispatch actions, and
 * `actionHandlers` reacts to their results: after a successful change it shows a toast and loads
 * the feed again. A feed that the page has kept goes into the store at the start, and the current
 * one goes back to the page at the end.
 */
import type { ComponentType } from 'react';
import { View } from 'react-native';
import { PlaceHolder } from '@/ads/video/FloatingVideo';
import { ACTIVITY_TYPE } from '@/core/AppConstants';
import { NavigationAction, NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { BaseComponent } from '@/core/screens/BaseComponent';
import { connectScreen } from '@/core/screens/connectScreen';
import { type ActionHandler, createHandlers, type ExecutedAction } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { type TextKey, t } from '@/i18n';
import { Loaded } from '@/ui/components/frame/Loaded';
import { FloatingButton } from '@/ui/components/inputs/FloatingButton';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { PagedList } from '@/ui/components/lists/PagedList';
import { ImagePickerHelper } from '@/ui/components/media/ImagePickerHelper';
import { ActivityCard, type ActivityControls } from './ActivityCard';
import { activityFeed, changePostActivityData, startPost, updateViewModel } from './actions';
import { CommentInput } from './CommentInput';
import { PhotoViewer } from './PhotoViewer';
import { PostForm } from './PostForm';
import type { ActivityFeedVm, ActivityObj } from './records';

const { actions } = activityFeed;
const TEXTS = 'screens.components.activityFeed';
const FIRST_PAGE = 10;

type ActivityFeedProps = {
  /** The ID of what the feed is about, such as a game. `entityType` is its `ACTIVITY_TAG_TYPE`. */
  entityId: string;
  entityType: number;
  /** The school whose members may post. */
  schoolId: string;
  /** Whether members can comment on posts. */
  enableReply?: boolean;
  /** Shows the button for a new post even to members who must join the school first. */
  showCreateCornerButton?: boolean;
  /** The feed as the page has stored it. It is shown until the feed has loaded again. */
  viewModel?: ActivityFeedVm;
  /** Called when the feed closes. The page can store the feed, and pass it as `viewModel` the next time. */
  onSyncActivityViewModel?: (viewModel: ActivityFeedVm) => void;
};

interface ViewState {
  /** The comment that is being written, and the post it is for. */
  reply?: { to: ActivityObj; text: string };
  /** The ID of the post that the user has sent last. */
  ownPost?: number | string;
  /**
   * The photos of the post that was tapped, and the index of the one to begin with.
   */
  shown?: { photos: string[]; first: number };
}

/** The posts about something, such as a game, with photos and comments. The feed is a list that scrolls. */
class ActivityFeed extends BaseComponent<typeof activityFeed, ActivityFeedProps, ViewState> {
  state: ViewState = {};

  /**
   * Shows a success unless told otherwise. The checks for an empty text pass `ToastHelper.danger`.
   */
  private showToast = (text: TextKey, show = ToastHelper.success) => show({ text: t(text), position: 'center' });
  /** Loads the feed again, because others may have written something since. */
  private refetchFeed = () => {
    this.props.pageStore.autoRefetch.invalidateTab();
    this.props.pageStore.autoRefetch.loadIfVisible();
  };
  /**
   * The handlers of an action that changes the feed. The toast and the action's own step `done`
   * come before the reload. A failure only shows its error, so a draft or a comment stays as it
   * is.
   */
  private resultHandlers = <Data, Request>(
    text: TextKey,
    done?: (record: ExecutedAction<Data, Request>) => void,
  ): ActionHandler<Data, unknown, Request> => ({
    done: record => {
      this.showToast(text);
      done?.(record);
      this.refetchFeed();
    },
    error: this.showError,
  });
  /**
   * After a comment is sent, its input closes only if it still has the same post and text, as the
   * user may have begun another one. `target` is the post's ID as a string, so the ID in the state
   * is converted before they are compared.
   */
  actionHandlers = createHandlers(activityFeed, {
    loadMoreActivity: {
      done: ({ data, alreadyShowCount }, { viewModel }) => {
        // If the reply has posts that were shown already, others have written new ones at the top.
        const shown = viewModel!.activityFeedList?.length ?? 0;
        // For example, 2 posts were shown and the reply has 2, of which one was known. That makes
        // 3 in the list, and 2 + 2 > 3 loads the feed again. Without an overlap both sides are
        // equal, so a first load of 10 posts doesn't cause another.
        if (alreadyShowCount + (data.activityFeedList?.length ?? 0) > shown) this.refetchFeed();
      },
      // If the first load or the next page has failed, the feed itself shows that.
      error: (record, { viewModel }) => viewModel && !record.alreadyShowCount && this.showError(record),
    },
    sendActivityMessage: this.resultHandlers(`${TEXTS}.postSuccess`, ({ data }) =>
      this.setState({ ownPost: data.activityVo.id }),
    ),
    deleteActivity: this.resultHandlers(`${TEXTS}.deleteSuccess`),
    setActivityReplying: this.resultHandlers(`${TEXTS}.setSuccess`),
    addActivityComment: this.resultHandlers(`${TEXTS}.postSuccess`, ({ target, text }) =>
      this.setState(({ reply }) =>
        String(reply?.to.id) === target && reply?.text === text ? { reply: undefined } : null,
      ),
    ),
    deleteActivityComment: this.resultHandlers(`${TEXTS}.deleteSuccess`),
    loadActivityComments: { error: this.showError },
    uploadImage: { error: this.showError },
    deleteUploadFile: { error: this.showError },
  });

  componentDidMount() {
    super.componentDidMount();
    const { viewModel, pageStore } = this.props;
    if (viewModel) {
      // Puts the stored feed on the screen before the request is made, so the user doesn't wait
      // for it.
      this.dispatch(updateViewModel(viewModel));
      // The stored feed counts as stale right away, so that `loadIfStale` asks for the newest
      // posts.
      pageStore.autoRefetch.invalidateTab();
    }
    this.loadIfStale();
  }

  componentWillUnmount() {
    // If no feed has been loaded, the page isn't called and keeps what it has.
    const { viewModel } = this.props.pageStore.state;
    if (viewModel) this.props.onSyncActivityViewModel?.(viewModel);
    super.componentWillUnmount();
  }

  /**
   * Serves both the first page and the following ones. An `alreadyShowCount` of 0 marks a load
   * from the top, which the error handler and `render` rely on to tell the two apart.
   */
  private loadPage = (count: number, alreadyShowCount = 0, lastActivityDate?: string) => {
    const { entityId, entityType } = this.props;
    const page = { tagType: entityType, tagId: entityId, moreActivityCount: count, alreadyShowCount };
    this.dispatch(actions.loadMoreActivityAsync(lastActivityDate ? { ...page, lastActivityDate } : page));
  };
  /**
   * Asks for at least 10 posts, or for as many as there are. With 25 posts at hand it asks for 25,
   * so that a reload covers them all.
   */
  load = () => this.loadPage(Math.max(FIRST_PAGE, this.props.pageStore.state.viewModel?.activityFeedList?.length ?? 0));
  private loadMore = () => {
    // Needs a loaded feed, which is given because only the list calls this. Count and date come
    // from all posts, including the types that `render` hides. With the filtered ones, the server
    // would get a wrong position.
    const { activityFeedList, displayActivityCount } = this.props.localState.viewModel!;
    this.loadPage(displayActivityCount, activityFeedList?.length, activityFeedList?.at(-1)?.createdTime);
  };

  /**
   * Only "Yes" has a handler, so the other button leaves everything as it is.
   */
  private confirm = (question: TextKey, onYes: () => void) =>
    showAlert(t(`${TEXTS}.areYouSure`), t(question), [
      { text: t(`${TEXTS}.cancel`), style: 'cancel' },
      { text: t(`${TEXTS}.yes`), style: 'destructive', onPress: onYes },
    ]);

  private deleteActivity = ({ id: activityId, activityType, messageContent }: ActivityObj) => {
    // The request needs the ID of the content besides that of the post, such as 900 for post 1.
    // Without it, the user isn't even asked.
    const id = messageContent.contentId;
    if (!id) return;
    this.confirm(`${TEXTS}.deleteActivity`, () =>
      this.dispatch(actions.deleteActivityAsync({ activityId, activityType, id })),
    );
  };

  /**
   * Created once for each feed, so the cards get the same object at each render. The functions
   * read props and state when they are called, and are therefore never out of date.
   */
  private readonly controls: ActivityControls = {
    openMenu: activity => {
      const { id: activityId, allowReply } = activity;
      // The text and the value that is sent both come from the current setting, so the menu offers
      // the opposite of it.
      const setReply = {
        text: t(allowReply ? `${TEXTS}.notAllowReplies` : `${TEXTS}.allowReplies`),
        onPress: () => this.dispatch(actions.setActivityReplyingAsync({ activityId, allowReply: !allowReply })),
      };
      const remove = {
        text: t(`${TEXTS}.delete`),
        style: 'destructive' as const,
        // Opens a second alert with the question, and deletes nothing yet.
        onPress: () => this.deleteActivity(activity),
      };
      const cancel = { text: t(`${TEXTS}.cancel`), style: 'cancel' as const };
      // In a feed without replies, the choice about them is left out.
      showAlert(activity.creatorName, '', [...(this.props.enableReply ? [setReply] : []), remove, cancel], true);
    },
    openPhotos: (photos, first) => this.setState({ shown: { photos, first } }),
    // Begins with an empty text, so an unfinished comment is dropped, even one for the same post.
    reply: to => this.setState({ reply: { to, text: '' } }),
    loadComments: ({ id: activityId }, isLoadAllComments) =>
      this.dispatch(actions.loadActivityCommentsAsync({ activityId, isLoadAllComments })),
    deleteComment: ({ id: activityId }, { id }) =>
      this.confirm(`${TEXTS}.deleteComments`, () =>
        this.dispatch(actions.deleteActivityCommentAsync({ activityId, id })),
      ),
  };

  /**
   * Needs an open input. While a comment to a post is being sent, another one to the same post is
   * ignored, so pressing twice doesn't send it twice. The progress is looked up by post, so a
   * comment to a different post can go out meanwhile.
   */
  private sendComment = () => {
    const { to, text } = this.state.reply!;
    if (!text) this.showToast(`${TEXTS}.inputMessage`, ToastHelper.danger);
    else if (!this.progress('addActivityComment', String(to.id))?.isExecuting)
      this.dispatch(actions.addActivityCommentAsync(to, text));
  };

  /**
   * Opens the form for members who may post. Others are asked to join the school, and "OK" takes
   * them to the screen for that.
   */
  private openForm = () => {
    const { enableReply = false, schoolId } = this.props;
    if (this.props.localState.viewModel?.isUserCanPostActivity) {
      this.dispatch(startPost(enableReply));
      return;
    }
    const school = { networkId: schoolId, needReset: true };
    const join = () => NavigationService.navigateByAction(NavigationAction.RESET, Routes.app.joinNetwork, school);
    showAlert('', t(`${TEXTS}.youNeedJoinNetworkFirst`), [{ text: t(`${TEXTS}.ok`), onPress: join }]);
  };

  private pickPhoto = () =>
    ImagePickerHelper.handleUploadPhoto({ includeBase64: false }, ({ files }) => {
      // Read when the user has picked the photos, as the feed may have been loaded again since the
      // picker opened.
      const uploadPath = this.props.pageStore.state.viewModel?.uploadPath ?? '';
      // Each photo is uploaded by itself before the post is sent. The post later contains only the
      // paths on the server.
      for (const photo of files) this.dispatch(actions.uploadImageAsync(photo, uploadPath));
    });

  private sendPost = () => {
    const { entityId, entityType, schoolId, enableReply = false } = this.props;
    const {
      postActivityMessage: text,
      postActivityPhotos,
      postAllowReply,
    } = this.props.localState.postActivityHelperObj;
    // A text is required, even if the post has photos.
    if (!text) return this.showToast(`${TEXTS}.inputMessage`, ToastHelper.danger);
    // Each photo must have its `serverPath` by now, so the uploads have to be finished. Replies
    // are allowed only if both the draft and the feed allow them.
    this.dispatch(
      actions.sendActivityMessageAsync(
        {
          entityId,
          entityType,
          schoolId,
          text,
          allowReply: postAllowReply && enableReply,
          photoPaths: postActivityPhotos.map(({ serverPath }) => serverPath!),
        },
        this.props.localState.viewModel?.activityFeedList?.[0],
      ),
    );
  };

  /**
   * `Loaded` gets the progress only as long as there is no feed. A later load, or its failure,
   * therefore doesn't replace the posts that are on the screen.
   */
  render() {
    const { enableReply = false, showCreateCornerButton } = this.props;
    const { viewModel, postActivityHelperObj: draft } = this.props.localState;
    const { reply, shown, ownPost } = this.state;
    const load = this.progress('loadMoreActivity');
    // Also true before any load. A load from the top shows as refreshing, and one with posts
    // already shown, such as 10, shows as `loadingMore` instead.
    const isFirstPage = !load?.alreadyShowCount;
    return (
      <View style={{ flex: 1 }}>
        <Loaded progress={viewModel ? undefined : load} onRetry={this.load}>
          {viewModel && (
            <PagedList
              // After the user has posted, the list starts at its top again.
              key={ownPost}
              growsAtTop
              // Polls, events and announcements are not shown.
              data={(viewModel.activityFeedList ?? []).filter(
                ({ activityObj }) => activityObj.activityType === ACTIVITY_TYPE.MESSAGE,
              )}
              keyExtractor={({ id }) => String(id)}
              renderItem={({ item }) => (
                <ActivityCard activity={item.activityObj} enableReply={enableReply} controls={this.controls} />
              )}
              // Leaves room for the button for a new post, which would cover the last comment.
              contentContainerStyle={{ paddingBottom: 80 }}
              ListEmptyComponent={<EmptyState picture="messages" text={t(`${TEXTS}.noData`)} />}
              ListFooterComponent={<PlaceHolder />}
              refreshing={isFirstPage && load?.isExecuting}
              onRefresh={this.load}
              hasMore={viewModel.showMore}
              loadedCount={viewModel.activityFeedList?.length}
              loadingMore={isFirstPage ? undefined : load}
              onLoadMore={this.loadMore}
            />
          )}
        </Loaded>
        {(viewModel?.isUserCanPostActivity || showCreateCornerButton) && (
          <FloatingButton icon="create" label={t(`${TEXTS}.postActivity`)} onPress={this.openForm} />
        )}
        {draft.showPostActivityModal && (
          <PostForm
            draft={draft}
            enableReply={enableReply}
            isSending={this.progress('sendActivityMessage')?.isExecuting}
            isRemoving={this.progress('deleteUploadFile')?.isExecuting}
            onChange={fields => this.dispatch(changePostActivityData(fields))}
            onPickPhoto={this.pickPhoto}
            onRemovePhoto={filePath => this.dispatch(actions.deleteUploadFileAsync({ filePath }))}
            onSend={this.sendPost}
          />
        )}
        {reply && (
          <CommentInput
            text={reply.text}
            onText={text => this.setState({ reply: { ...reply, text } })}
            onSend={this.sendComment}
            onClose={() => this.setState({ reply: undefined })}
          />
        )}
        {shown && <PhotoViewer {...shown} onClose={() => this.setState({ shown: undefined })} />}
      </View>
    );
  }
}

/**
 * The type shows pages only the props they have to pass. `pageStore` and `localState`, which the
 * class uses as well, are not among them.
 */
export const ActivityFeedView: ComponentType<ActivityFeedProps> = connectScreen(activityFeed, ActivityFeed);
