import { AdsUnit } from '@/ads/AdsUnit';
import { CALL_UP_APP_TYPE, ENTITY_TYPE } from '@/core/AppConstants';
import type { CallUpParam } from '@/core/links/callUp';
import { openDespitePopupBlocker } from '@/core/navigation/openLinkedPage';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { type TextKey, t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { PagedList } from '@/ui/components/lists/PagedList';
import { type MemberForm, teamForms } from './actions';
import { FormRow } from './FormRow';

const { actions } = teamForms;
const TEXTS = 'screens.team.teamForms';

/** The forms of a team. Members fill them in on the website. */
class TeamForms extends AuthorizedScreen<typeof teamForms> {
  readonly routeName = Routes.app.team.teamForms;
  private teamId: string = this.navParams.teamId;

  actionHandlers = createHandlers(teamForms, {
    loadScreenView: { error: (record, { viewModel }) => viewModel && this.showMessage(record) },
    startFillForm: {
      done: ({ data }) => void openDespitePopupBlocker(`${data.url}&teamId=${encodeURIComponent(this.teamId)}`),
      error: this.showMessage,
    },
    deleteMemberFormResponse: {
      done: () => {
        ToastHelper.success({ text: t(`${TEXTS}.DeleteResponseSuccess`), position: 'center' });
        // If this was the form's last response, the reply lists the form as not filled in.
        this.load();
      },
      error: this.showMessage,
    },
  });
  callUpHandlers = {
    [CALL_UP_APP_TYPE.FILL_FORM]: ({ teamId }: CallUpParam) => {
      this.teamId = teamId;
      this.load();
    },
  };

  load = () => void this.dispatch(actions.loadScreenViewAsync(this.teamId, ENTITY_TYPE.TEAM));

  private ask = (message: TextKey, onYes: () => void) =>
    showAlert(t(`${TEXTS}.AreYouSure`), t(message), [
      { text: t(`${TEXTS}.Cancel`), style: 'cancel' },
      { text: t(`${TEXTS}.Yes`), onPress: onYes },
    ]);

  private fill = ({ id, formId, isLocked }: MemberForm) => {
    if (isLocked) this.ask(`${TEXTS}.FillFromTipsWhenLocked`, () => this.start(formId));
    else this.start(formId, id);
  };
  private start = (formId: MemberForm['formId'], filledFormId?: string | null, sourceFormId?: string | null) =>
    void this.dispatch(actions.startFillFormAsync(formId, filledFormId, sourceFormId));
  private delete = ({ id, isLocked }: MemberForm) => {
    if (isLocked) ToastHelper.danger(t(`${TEXTS}.FormIsLockedTipsWhenDelete`));
    else this.ask(`${TEXTS}.DeleteResponseTips`, () => this.dispatch(actions.deleteMemberFormResponseAsync(id!)));
  };

  private renderForm = ({ item: form }: { item: MemberForm }) => (
    <FormRow
      form={form}
      isOpening={this.progress('startFillForm', String(form.formId))?.isExecuting}
      isDeleting={!!form.id && this.progress('deleteMemberFormResponse', form.id)?.isExecuting}
      onFill={() => this.fill(form)}
      onCopy={() => this.start(form.formId, null, form.id)}
      onDelete={() => this.delete(form)}
    />
  );

  render() {
    const { viewModel, executedActions } = this.props.localState;
    const load = this.progress('loadScreenView');
    return (
      <ScreenFrame
        title={t(`${TEXTS}.Forms`)}
        onBack={this.goBack}
        loading={viewModel ? undefined : load}
        onRetry={this.load}
        footer={<AdsUnit />}
      >
        {viewModel && (
          <PagedList
            data={viewModel.teamFormsVm.memberForms}
            keyExtractor={({ id, formId }) => `${formId}-${id ?? ''}`}
            renderItem={this.renderForm}
            extraData={executedActions}
            refreshing={load?.isExecuting}
            onRefresh={this.load}
            ListEmptyComponent={<EmptyState text={t(`${TEXTS}.NoResult`)} />}
          />
        )}
      </ScreenFrame>
    );
  }
}

export const TeamFormsScreen = connectScreen(teamForms, TeamForms);
