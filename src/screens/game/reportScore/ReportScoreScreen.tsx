import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { type ActionHandler, createHandlers } from '@/core/store/slice';
import { t } from '@/i18n';
import { entityTypeOf } from '@/offline/gameKeys';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Footer } from '@/ui/kit';
import { GameEditPage } from '../edit/GameEditPage';
import type { GameNavParams } from '../records';
import { type ReportScoreVO, reportScore, ScoreReportAction } from './actions';
import { ReportedScore } from './ReportedScore';
import { ReportForm } from './ReportForm';
import { reportOf } from './report';

const { actions } = reportScore;
const TEXTS = 'screens.game.reportScore';

interface State {
  /** Undefined until the game has loaded. */
  report?: ReportScoreVO;
}

/** A captain reports a game's score here, or confirms or disputes the other captain's report. */
class ReportScore extends AuthorizedScreen<typeof reportScore, object, State> {
  readonly routeName = Routes.app.game.reportScore;
  private readonly game: GameNavParams = this.navParams;
  state: State = {};

  private readonly closing: ActionHandler = { done: this.goBack, error: this.showError };
  actionHandlers = createHandlers(reportScore, {
    loadScreenView: {
      done: ({ data: { reportScoreVm } }) => {
        // A refused report stays in the form as long as it can be sent again.
        const isKept = !!this.sent && reportScoreVm.action === ScoreReportAction.REPORT;
        if (!isKept) this.setState({ report: reportOf(reportScoreVm) });
      },
    },
    reportScore: {
      // If the captain has changed the form since it was sent, the page stays open.
      done: () => this.isAllSent() && this.goBack(),
      error: action => {
        this.showError(action);
        // The other captain may have reported a score first.
        this.props.pageStore.refetch(this.load);
      },
    },
    confirmScore: this.closing,
    disputeScore: this.closing,
  });

  load = () => this.dispatch(actions.loadScreenViewAsync(this.game.gameId, entityTypeOf(this.game.gameType)));
  private change = (fields: Partial<ReportScoreVO>) =>
    this.setState(({ report }) => ({ report: report && { ...report, ...fields } }));
  getFormValues = () => this.state.report;
  private send = () => this.submitForm(actions.reportScoreAsync({ ...this.state.report!, ...this.game }));
  private confirm = () => this.dispatch(actions.confirmScoreAsync(this.game));
  private dispute = () => this.dispatch(actions.disputeScoreAsync(this.game));

  private renderButtons() {
    if (this.props.localState.viewModel?.action === ScoreReportAction.REPORT) {
      return (
        <>
          <Button full light onPress={this.goBack} style={{ flex: 1 }}>
            {t(`${TEXTS}.cancel`)}
          </Button>
          <LoadingButton full primary isLoading={this.isRunning('reportScore')} onPress={this.send} style={{ flex: 1 }}>
            {t(`${TEXTS}.report`)}
          </LoadingButton>
        </>
      );
    }
    const isAnswering = this.isRunning('confirmScore') || this.isRunning('disputeScore');
    return (
      <>
        <LoadingButton full light isLoading={isAnswering} onPress={this.dispute} style={{ flex: 1 }}>
          {t(`${TEXTS}.dispute`)}
        </LoadingButton>
        <LoadingButton full primary isLoading={isAnswering} onPress={this.confirm} style={{ flex: 1 }}>
          {t(`${TEXTS}.confirm`)}
        </LoadingButton>
      </>
    );
  }

  render() {
    const { viewModel } = this.props.localState;
    const { report } = this.state;
    const { REPORT, CONFIRM } = ScoreReportAction;
    const canAct = viewModel?.action === REPORT || viewModel?.action === CONFIRM;
    const buttons = canAct && (
      <Footer withPadding style={{ gap: 8 }}>
        {this.renderButtons()}
      </Footer>
    );
    // After a refusal, the other captain's report may replace the form. The new buttons are then at the top of the
    // page, so that another tap on "Report" doesn't confirm or dispute that report.
    const isBeaten = !!this.sent && viewModel?.action === CONFIRM;
    return (
      <GameEditPage
        game={viewModel && { ...viewModel, ...this.game }}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        onBack={this.goBack}
        footer={!isBeaten && buttons}
      >
        {isBeaten && buttons}
        {viewModel?.action === REPORT && report && (
          <ReportForm viewModel={viewModel} report={report} onChange={this.change} />
        )}
        {/* The report is also shown if there is nothing to do, because somebody else may have answered it already. */}
        {viewModel && viewModel.action !== REPORT && (viewModel.winner || canAct) && (
          <ReportedScore viewModel={viewModel} />
        )}
      </GameEditPage>
    );
  }
}

export const ReportScoreScreen = connectScreen(reportScore, ReportScore);
