import { ENTITY_TYPE } from '@/core/AppConstants';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { EditorPage } from '../../shared/schoolForm/EditorPage';
import { ResultCard } from '../event/ResultCard';
import { isComplete } from '../event/results';
import { changeTeamResult, type ReportedEvent, reportResult } from './actions';

const { actions } = reportResult;
const TEXTS = 'screens.team.reportEventTeamResult';

/** A member reports the result of their own team at an event. */
class ReportEventTeamResult extends AuthorizedScreen<typeof reportResult> {
  readonly routeName = Routes.app.team.reportEventTeamResult;

  actionHandlers = createHandlers(reportResult, {
    saveEventTeamResult: {
      done: () => {
        ToastHelper.success({ text: t(`${TEXTS}.saveSuccess`), position: 'center' });
        this.goBackAfter();
      },
      error: this.showError,
    },
  });

  private get event() {
    return this.navParams.viewModel as ReportedEvent;
  }
  load = () => this.dispatch(actions.loadScreenViewAsync(this.event.leagueId, ENTITY_TYPE.LEAGUE, this.event));

  private validate = () => {
    const { eventTeam } = this.props.pageStore.state.curTeamResult!;
    const isValid = isComplete(eventTeam.teamResult, this.event.resultType);
    return isValid ? [] : [t(`${TEXTS}.pleaseInputValidResult`)];
  };

  getFormValues = () => this.props.pageStore.state.curTeamResult;
  private save = () => this.submitForm(actions.saveEventTeamResultAsync(this.getFormValues()!));

  render() {
    const report = this.props.localState.curTeamResult;
    const saving = this.progress('saveEventTeamResult');
    return (
      <EditorPage
        title={report ? this.event.eventSubject : t(`${TEXTS}.sportEvent`)}
        onBack={this.goBack}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        saveText={t(`${TEXTS}.save`)}
        isSaving={saving?.isExecuting}
        isSaved={saving?.isDone && this.isAllSent()}
        validate={this.validate}
        onSave={this.save}
      >
        {report && (
          <ResultCard
            team={report.eventTeam}
            resultType={this.event.resultType}
            texts={TEXTS}
            noPosition={-1}
            onChange={fields => this.dispatch(changeTeamResult(fields))}
          />
        )}
      </EditorPage>
    );
  }
}

export const ReportEventTeamResultScreen = connectScreen(reportResult, ReportEventTeamResult);
