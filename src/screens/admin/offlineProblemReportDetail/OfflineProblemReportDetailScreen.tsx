import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ApiError } from '@/core/api/ApiError';
import { NavigationAction, NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { SessionActions } from '@/core/session/actions';
import { on } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { DeleteByGameDialog } from '@/offline/DeleteByGameDialog';
import { HeaderButton } from '@/ui/components/frame/PageHeader';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { Button, Content, Text } from '@/ui/kit';
import { asReportTime, gameTypeName, type OfflineProblemReport } from '../offlineProblemReport';
import { offlineProblemReportDetail } from './actions';
import { Fact } from './Fact';
import { JsonPanel } from './JsonPanel';
import { QueueCard } from './QueueCard';
import {
  firstPlace,
  placeAfter,
  type ReportedQueues,
  type ReportedTask,
  readQueues,
  type TaskPlace,
  withoutGame,
  withoutTask,
} from './queues';
import { TaskRow } from './TaskRow';

const { actions } = offlineProblemReportDetail;
const { app } = Routes;
const SHOWN_TASKS = 11;
const DELETE_BY_GAME = {
  deleteByGame: 'Delete By Game',
  chooseGameType: 'Choose Game Type',
  regularGame: 'Regular Game',
  playoffGame: 'Playoff Game',
  chooseGameId: 'Choose Game Id',
  chooseAGameId: 'Please choose a game id',
  areYouSureDeleteAll: 'Are you sure delete all task of this game?',
  cancel: 'Cancel',
  confirm: 'Confirm',
  delete: 'Delete',
};

interface ViewState {
  /** What is deleted here stays in the report and on the member's device. */
  currentTaskQueue: ReportedQueues;
  /** The call that was last replayed by its own button. */
  currentReplayIndex: number;
  currentReplayGameKey: string | null;
  replayAjaxError: ApiError | null;
  showDeleteByGameModal: boolean;
}

/**
 * Sends the calls of a report as the member who owes them: with that member's rights, whatever the report holds. The
 * server counts a call once that the member's device sends as well.
 */
class OfflineProblemReportDetail extends AuthorizedScreen<typeof offlineProblemReportDetail, object, ViewState> {
  readonly routeName = app.admin.offlineProblemReportDetail;
  private readonly report: Partial<OfflineProblemReport> = this.navParams.vm ?? {};
  private readonly reportedQueues = readQueues(this.report.pendingTaskJson ?? '');
  state: ViewState = {
    currentTaskQueue: this.reportedQueues ?? {},
    currentReplayIndex: -1,
    currentReplayGameKey: null,
    replayAjaxError: null,
    showDeleteByGameModal: false,
  };
  actionHandlers = on(offlineProblemReportDetail, {
    loginAsNormalUser: { error: ({ error }) => this.displayError(error) },
    replayAjaxRequest: {
      done: ({ replayAllVO }) => replayAllVO && this.replayNext(replayAllVO),
      error: ({ error }) => this.setState({ replayAjaxError: error }),
    },
  });

  componentDidMount() {
    super.componentDidMount();
    if (!this.report.memberId) {
      ToastHelper.danger({ text: 'Invalid Initial Param', position: 'center', duration: 5000 });
    }
    this.signIn();
  }

  private signIn = () => this.dispatch(actions.loginAsNormalUserAsync(this.report.memberId ?? ''));

  /** Under the administrator's own rights a member's calls could do anything. */
  private get isReporter() {
    return !!this.report.memberId && this.props.userId === this.report.memberId;
  }

  private send({ data }: ReportedTask, replayAllVO?: TaskPlace) {
    const { apiMethod, apiUrl, jsonData } = data?.replayData ?? {};
    this.dispatch(actions.replayAjaxRequestAsync(apiMethod, apiUrl, jsonData, replayAllVO));
  }

  private replay(task: ReportedTask, key: string, index: number) {
    this.setState({ currentReplayIndex: index, currentReplayGameKey: key, replayAjaxError: null });
    this.send(task);
  }

  private replayAll = () => {
    const place = firstPlace(this.state.currentTaskQueue);
    if (place) this.send(place.currentItem, place);
  };

  private replayNext(done: TaskPlace) {
    const place = placeAfter(this.state.currentTaskQueue, done);
    if (place) this.send(place.currentItem, place);
    else ToastHelper.success({ text: 'All task replay done', position: 'center', duration: 5000 });
  }

  private delete = (task: ReportedTask) =>
    showAlert('', 'Are you sure delete this task?', [
      { text: 'Cancel', style: 'cancel' },
      {
        text: 'Confirm',
        onPress: () => this.setState(state => ({ currentTaskQueue: withoutTask(state.currentTaskQueue, task) })),
      },
    ]);

  private deleteGame = (gameId: string, gameType: number) =>
    this.setState(state => ({ currentTaskQueue: withoutGame(state.currentTaskQueue, gameId, gameType) }));

  private leave = () =>
    showAlert('Go Where?', 'You Want to go to Normal Pages or just LogOut', [
      { text: 'LogOut', onPress: () => this.dispatch(SessionActions.logoutAsync()) },
      {
        text: 'Redirect',
        onPress: () =>
          NavigationService.navigateByAction(NavigationAction.RESET, this.isReporter ? app.main.self : app.admin.self),
      },
    ]);

  private renderInfo() {
    const { memberEmail, reportDate, entityId, entityType } = this.report;
    return (
      <View style={styles.card}>
        <Text strong>Problem Info</Text>
        <Fact label="Email" value={memberEmail} />
        <Fact label="ReportDate" value={asReportTime(reportDate)} />
        <Fact label="Entity Id" value={entityId} />
        <Fact label="Entity Type" value={gameTypeName(entityType)} />
      </View>
    );
  }

  private renderTask(task: ReportedTask, key: string, index: number) {
    const { currentReplayIndex, currentReplayGameKey, replayAjaxError } = this.state;
    const isReplaying = !!this.progress('replayAjaxRequest')?.isExecuting;
    const isCurrent = key === currentReplayGameKey && index === currentReplayIndex;
    const sending = isReplaying && 'Request Sending...';
    return (
      <Fragment key={index}>
        <TaskRow
          task={task}
          index={index}
          isReplaying={isCurrent && isReplaying}
          canReplay={this.isReporter}
          onReplay={() => this.replay(task, key, index)}
          onDelete={() => this.delete(task)}
        />
        {isCurrent && (
          <View style={styles.result}>
            <JsonPanel defaultExpanded title="Response" value={sending || this.props.localState.replayResponse} />
            <JsonPanel defaultExpanded title="Error" value={sending || (replayAjaxError ?? 'No Error')} />
          </View>
        )}
      </Fragment>
    );
  }

  render() {
    const { currentTaskQueue, showDeleteByGameModal } = this.state;
    const isSigningIn = this.progress('loginAsNormalUser')?.isExecuting;
    return (
      <ScreenFrame
        title="Offline Problem Report Detail"
        right={<HeaderButton icon="log-out-outline" label="Log Out" onPress={this.leave} />}
      >
        <Content contentContainerStyle={styles.page}>
          {this.renderInfo()}
          {isSigningIn && <Text center>Login You As This Report User, Executing...</Text>}
          {!isSigningIn && !this.isReporter && (
            <Button warning full onPress={this.signIn}>
              Login As This Report User
            </Button>
          )}
          {!isSigningIn &&
            Object.entries(currentTaskQueue).map(([key, tasks]) => (
              <QueueCard
                key={key}
                title={key}
                isReplaying={!!this.progress('replayAjaxRequest')?.isExecuting}
                canReplay={this.isReporter}
                onReplayAll={this.replayAll}
                onDeleteByGame={() => this.setState({ showDeleteByGameModal: true })}
              >
                {tasks.slice(0, SHOWN_TASKS).map((task, index) => this.renderTask(task, key, index))}
              </QueueCard>
            ))}
          {!this.reportedQueues && <Text center>TASK QUEUE JSON PARSE ERROR</Text>}
        </Content>
        <DeleteByGameDialog
          tasks={Object.values(currentTaskQueue).flat()}
          texts={DELETE_BY_GAME}
          visible={showDeleteByGameModal}
          onClose={() => this.setState({ showDeleteByGameModal: false })}
          onDelete={this.deleteGame}
        />
      </ScreenFrame>
    );
  }
}

const styles = StyleSheet.create({
  page: { padding: 10, gap: 10 },
  card: { gap: 8, padding: 12, borderRadius: 8, backgroundColor: '#fff' },
  result: { marginBottom: 12, paddingHorizontal: 10, paddingBottom: 10, borderRadius: 8, backgroundColor: '#e8f0fa' },
});

export const OfflineProblemReportDetailScreen = connectScreen(offlineProblemReportDetail, OfflineProblemReportDetail);
