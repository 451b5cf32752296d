import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationAction, NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { SessionActions } from '@/core/session/actions';
import { createHandlers } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { DeleteByGameDialog } from '@/offline/DeleteByGameDialog';
import { HeaderButton } from '@/ui/components/frame/PageHeader';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { Button, Content, Text } from '@/ui/kit';
import { asReportTime, type OfflineProblemReport, reportedGameType } from '../offlineProblemReport';
import { offlineProblemReportDetail } from './actions';
import { JsonPanel } from './JsonPanel';
import { QueueCard } from './QueueCard';
import {
  pointCallsOfSameGame,
  type ReportedQueues,
  type ReportedTask,
  readQueues,
  withoutGame,
  withoutTask,
} from './queues';
import { ReportFact } from './ReportFact';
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
  /** The calls that are shown. A call that is deleted here stays in the report and on the member's device. */
  currentTaskQueue: ReportedQueues;
  showDeleteByGameModal: boolean;
}

/**
 * Sends the calls of a report as the member whose device has reported them, so that they can only do what the member
 * may do. If the member's device sends a call too, the server counts it only once.
 */
class OfflineProblemReportDetail extends AuthorizedScreen<typeof offlineProblemReportDetail, object, ViewState> {
  readonly routeName = app.admin.offlineProblemReportDetail;
  private readonly report: Partial<OfflineProblemReport> = this.navParams.vm ?? {};
  private readonly reportedQueues = readQueues(this.report.pendingTaskJson ?? '');
  state: ViewState = {
    currentTaskQueue: this.reportedQueues ?? {},
    showDeleteByGameModal: false,
  };
  /** The calls that the server has accepted. In each queue, these are all calls before the next one to send. */
  private readonly replayed = new Set<ReportedTask>();
  actionHandlers = createHandlers(offlineProblemReportDetail, {
    loginAsNormalUser: { error: this.showError },
    replayAjaxRequest: {
      done: ({ task, replayAllKey }) => this.replayDone(task, replayAllKey),
      // Show a message, because the failed call may be far below the button that has sent it.
      error: ({ error, replayAllKey }) => replayAllKey && this.displayError(error),
    },
  });

  componentDidMount() {
    super.componentDidMount();
    if (!this.report.memberId) {
      ToastHelper.danger({ text: 'Invalid Initial Param', position: 'center' });
    }
    this.signIn();
  }

  private signIn = () => this.dispatch(actions.loginAsNormalUserAsync(this.report.memberId ?? ''));

  /** True if the member of the report is signed in. With an administrator's rights, the calls could do anything. */
  private get isReporterSignedIn() {
    const { memberId } = this.report;
    // The report and the session may write the ID with different upper and lower case.
    return !!memberId && `${this.props.userId}`.toLowerCase() === `${memberId}`.toLowerCase();
  }

  private replay = (task: ReportedTask, replayAllKey?: string) => {
    const points = pointCallsOfSameGame(this.state.currentTaskQueue, task);
    this.dispatch(actions.replayAjaxRequestAsync(task, replayAllKey, points));
  };

  /** Returns the first call of a queue that the server hasn't accepted yet. */
  private findNextTask = (tasks: ReportedTask[] = []) => tasks.find(task => !this.replayed.has(task));

  /** Continues after the last accepted call. If all calls have been accepted, starts again with the first one. */
  private replayAll(key: string, tasks: ReportedTask[]) {
    if (!this.findNextTask(tasks)) for (const task of tasks) this.replayed.delete(task);
    const task = this.findNextTask(tasks);
    if (task) this.replay(task, key);
  }

  private replayDone(task: ReportedTask, replayAllKey?: string) {
    const queues = this.state.currentTaskQueue;
    // If a call was sent before its turn, it must be sent again, because the calls before it may undo its change.
    if (Object.values(queues).some(tasks => this.findNextTask(tasks) === task)) this.replayed.add(task);
    if (replayAllKey === undefined) return;
    const next = this.findNextTask(queues[replayAllKey]);
    if (next) this.replay(next, replayAllKey);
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

  private deleteCallsOfGame = (gameId: string, gameType: number) =>
    this.setState(state => ({ currentTaskQueue: withoutGame(state.currentTaskQueue, gameId, gameType) }));

  private leave = () =>
    showAlert('Go Where?', 'You Want to go to Normal Pages or just LogOut', [
      { text: 'LogOut', onPress: () => this.dispatch(SessionActions.logoutAsync()) },
      {
        text: 'Redirect',
        onPress: () =>
          NavigationService.navigateByAction(
            NavigationAction.RESET,
            this.isReporterSignedIn ? app.main.self : app.admin.self,
          ),
      },
    ]);

  private renderInfo() {
    const { memberEmail, reportDate, entityId, entityType } = this.report;
    return (
      <View style={styles.card}>
        <Text strong>Problem Info</Text>
        <ReportFact label="Email" value={memberEmail} />
        <ReportFact label="ReportDate" value={asReportTime(reportDate)} />
        <ReportFact label="Entity Id" value={entityId} />
        <ReportFact label="Entity Type" value={reportedGameType(entityType)} />
      </View>
    );
  }

  private renderTask(task: ReportedTask, index: number) {
    const replay = this.progress('replayAjaxRequest');
    const isCurrent = replay?.task === task;
    if (index >= SHOWN_TASKS && !isCurrent) return null;
    const sending = replay?.isExecuting && 'Request Sending...';
    return (
      <Fragment key={index}>
        <TaskRow
          task={task}
          index={index}
          isReplaying={isCurrent && replay.isExecuting}
          canReplay={this.isReporterSignedIn}
          onReplay={() => this.replay(task)}
          onDelete={() => this.delete(task)}
        />
        {isCurrent && (
          <View style={styles.result}>
            <JsonPanel defaultExpanded title="Response" value={sending || replay.data} />
            <JsonPanel defaultExpanded title="Error" value={sending || (replay.error ?? 'No Error')} />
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
        onBack={undefined}
        right={<HeaderButton icon="log-out-outline" label="Log Out" onPress={this.leave} />}
      >
        <Content contentContainerStyle={styles.page}>
          {this.renderInfo()}
          {isSigningIn && <Text center>Login You As This Report User, Executing...</Text>}
          {!isSigningIn && !this.isReporterSignedIn && (
            <Button warning full onPress={this.signIn}>
              Login As This Report User
            </Button>
          )}
          {!isSigningIn &&
            Object.entries(currentTaskQueue).map(([key, tasks]) => (
              <QueueCard
                key={key}
                title={key}
                isReplaying={this.isRunning('replayAjaxRequest')}
                canReplay={this.isReporterSignedIn}
                onReplayAll={() => this.replayAll(key, tasks)}
                onDeleteByGame={() => this.setState({ showDeleteByGameModal: true })}
              >
                {tasks.map((task, index) => this.renderTask(task, index))}
              </QueueCard>
            ))}
          {!this.reportedQueues && <Text center>TASK QUEUE JSON PARSE ERROR</Text>}
        </Content>
        <DeleteByGameDialog
          tasks={Object.values(currentTaskQueue).flat()}
          texts={DELETE_BY_GAME}
          visible={showDeleteByGameModal}
          onClose={() => this.setState({ showDeleteByGameModal: false })}
          onDelete={this.deleteCallsOfGame}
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
