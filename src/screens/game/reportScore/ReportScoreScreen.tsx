import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import type { ActionHandler } from '@/core/screens/BaseComponent';
import { connectScreen } from '@/core/screens/connectScreen';
import type { ExecutedAction } from '@/core/store/slice';
import { t } from '@/i18n';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Footer } from '@/ui/kit';
import { GameEditPage } from '../../gameEdit/GameEditPage';
import { entityTypeOf, type GameNavParams } from '../records';
import { type ReportScoreVO, reportScore, ScoreReportAction } from './actions';
import { ReportedScore } from './ReportedScore';
import { ReportForm } from './ReportForm';
import { reportOf } from './report';

const { actions, types } = reportScore;
const TEXTS = 'screens.game.reportScore';

interface State {
  /** Nothing until the game has loaded. */
  report?: ReportScoreVO;
}

/** Where a captain says how a game has ended, or what to think of the other captain's report. */
class ReportScore extends AuthorizedScreen<typeof reportScore.initialState, object, State> {
  readonly routeName = Routes.app.game.reportScore;
  private readonly game = this.navParams as GameNavParams;
  state: State = {};

  private readonly closing: ActionHandler = {
    done: () => this.goBack(),
    error: ({ error }: ExecutedAction) => this.displayError(error),
  };
  actionHandlers: Record<string, ActionHandler> = {
    [types.loadScreenView]: { done: ({ data }) => this.setState({ report: reportOf(data.reportScoreVm) }) },
    [types.reportScore]: this.closing,
    [types.confirmScore]: this.closing,
    [types.disputeScore]: this.closing,
  };

  componentDidMount() {
    super.componentDidMount();
    if (this.isAdmitted()) this.load();
  }

  private load = () => this.dispatch(actions.loadScreenViewAsync(this.game.gameId, entityTypeOf(this.game.gameType)));
  private change = (fields: Partial<ReportScoreVO>) =>
    this.setState(({ report }) => ({ report: report && { ...report, ...fields } }));
  private send = () => this.dispatch(actions.reportScoreAsync({ ...this.state.report!, ...this.game }));
  private confirm = () => this.dispatch(actions.confirmScoreAsync(this.game));
  private dispute = () => this.dispatch(actions.disputeScoreAsync(this.game));

  private renderButtons() {
    const isBusy = (name: string) => this.progress(name)?.isExecuting;
    if (this.props.localState.viewModel?.action === ScoreReportAction.REPORT) {
      return (
        <>
          <Button full light onPress={this.goBack} style={{ flex: 1 }}>
            {t(`${TEXTS}.cancel`)}
          </Button>
          <LoadingButton full primary isLoading={isBusy('reportScore')} onPress={this.send} style={{ flex: 1 }}>
            {t(`${TEXTS}.report`)}
          </LoadingButton>
        </>
      );
    }
    const isAnswering = isBusy('confirmScore') || isBusy('disputeScore');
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
    return (
      <GameEditPage
        game={viewModel}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        onBack={this.goBack}
        footer={
          canAct && (
            <Footer withPadding style={{ gap: 8 }}>
              {this.renderButtons()}
            </Footer>
          )
        }
      >
        {viewModel?.action === REPORT && report && (
          <ReportForm viewModel={viewModel} report={report} onChange={this.change} />
        )}
        {viewModel?.action === CONFIRM && <ReportedScore viewModel={viewModel} />}
      </GameEditPage>
    );
  }
}

export const ReportScoreScreen = connectScreen(reportScore, ReportScore);
