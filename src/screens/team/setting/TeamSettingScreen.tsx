import { AdsUnit } from '@/ads/AdsUnit';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { MarkDirtyContext, neverDirty } from '@/core/screens/dirtyTracking';
import { type ActionHandler, createHandlers } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { type TextKey, t } from '@/i18n';
import type { PickedPhoto } from '@/platform/photos';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { AutosaveInput } from '@/ui/components/inputs/AutosaveInput';
import { LinkFormRow } from '@/ui/components/inputs/LinkFormRow';
import { FormRow, PickerRow } from '@/ui/components/inputs/PickerRow';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { ImagePickerHelper } from '@/ui/components/media/ImagePickerHelper';
import { Card, Content, Thumbnail } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';
import { PendingChange } from '../../shared/schoolForm/PendingChange';
import { type TeamSettingInfo, type TeamSettingViewModel, teamSetting } from './actions';

const { actions } = teamSetting;
const TEXTS = 'screens.team.setting';

const optionsOf = (list?: { id: string; name: string }[] | null) =>
  (list ?? []).map(({ id, name }) => ({ label: name, value: id }));

const showSuccess = (text: TextKey) => ToastHelper.success({ text: t(text), duration: 3000 });

/** The settings of a team. Each one is saved as soon as the captain changes it. */
class TeamSetting extends AuthorizedScreen<typeof teamSetting> {
  readonly routeName = Routes.app.team.setting;
  private readonly teamId: string = this.navParams.teamId;

  private resultHandlers = (text: TextKey): ActionHandler => ({ done: () => showSuccess(text), error: this.showError });
  actionHandlers = createHandlers(teamSetting, {
    changeName: {
      done: ({ data }) =>
        showSuccess(data.hasChangeNameRequest ? `${TEXTS}.sendChangeNameRequestSuccess` : `${TEXTS}.changeNameSuccess`),
      error: this.showError,
    },
    cancelNameChange: this.resultHandlers(`${TEXTS}.cancelChangeNameRequestSuccess`),
    changeAffiliation: this.resultHandlers(`${TEXTS}.changeAffiliationSuccess`),
    changeTeamColor: this.resultHandlers(`${TEXTS}.changeTeamColorSuccess`),
    changeTeamAutoAcceptRequest: this.resultHandlers(`${TEXTS}.changeAutoAcceptMemberRequestSuccess`),
    changeTeamLookForPlayer: this.resultHandlers(`${TEXTS}.changeLookForPlayerSuccess`),
    changeTeamDescription: this.resultHandlers(`${TEXTS}.changeDescriptionSuccess`),
    uploadImageToServer: { error: this.showMessage },
    changePhoto: { error: this.showError },
  });

  load = () => this.dispatch(actions.loadScreenViewAsync(this.teamId, ENTITY_TYPE.TEAM));

  private chooseLogo = () =>
    ImagePickerHelper.handleUploadPhoto({ includeBase64: false }, ({ files }) => files.forEach(this.upload));
  private upload = (photo: PickedPhoto) => this.dispatch(actions.uploadImageToServerAsync(this.teamId, photo));

  private changeName = (name: string) => this.dispatch(actions.changeNameAsync(this.teamId, name));
  private cancelNameChange = () => this.dispatch(actions.cancelNameChangeAsync(this.teamId));
  private changeDescription = (text: string) => this.dispatch(actions.changeTeamDescriptionAsync(this.teamId, text));

  /** The props of a text field that must not be empty. */
  private text(value: string, emptyNote: TextKey, save: (text: string) => void) {
    return {
      value,
      onSave: (text: string) => {
        if (text.trim()) save(text);
        else ToastHelper.danger(t(emptyNote));
      },
    };
  }

  /** The props of a picker. It shows a new value while that is being saved, and the old one again after a refusal. */
  private choice<Field extends 'affiliationId' | 'hexCode' | 'autoAcceptMemberRequest' | 'lookingForPlayers'>(
    operation: 'changeAffiliation' | 'changeTeamColor' | 'changeTeamAutoAcceptRequest' | 'changeTeamLookForPlayer',
    team: TeamSettingInfo,
    field: Field,
    save: (teamId: string, value: TeamSettingInfo[Field]) => any,
  ) {
    const action = this.progress(operation);
    const value: TeamSettingInfo[Field] = action?.isExecuting ? (action.value as TeamSettingInfo[Field]) : team[field];
    return {
      isPreset: true,
      value,
      onChange: (next: TeamSettingInfo[Field] | null) => {
        if (next !== null && next !== value) this.dispatch(save(this.teamId, next));
      },
    };
  }

  private renderName({ hasChangeNameRequest, teamName: name, newNameOfChangeRequest: newName }: TeamSettingInfo) {
    if (hasChangeNameRequest) {
      return (
        <PendingChange
          text={t(`${TEXTS}.pendingChangeNameRequest`, { name, newName })}
          isCancelling={this.progress('cancelNameChange')?.isExecuting}
          onCancel={this.cancelNameChange}
        />
      );
    }
    return (
      <FormRow label={t(`${TEXTS}.name`)}>
        <AutosaveInput
          {...this.text(name, `${TEXTS}.inputInvalidNameNote`, this.changeName)}
          saving={this.progress('changeName')}
          accessibilityLabel={t(`${TEXTS}.name`)}
        />
      </FormRow>
    );
  }

  private renderForm({ enableNetworkAffiliation, teamAffiliationVo, teamColorVo }: TeamSettingViewModel) {
    const team = this.props.localState.teamInfo!;
    const affiliations = optionsOf(teamAffiliationVo?.schoolAffiliationList);
    const hasAffiliations = enableNetworkAffiliation && teamAffiliationVo?.enableAffiliation && affiliations.length > 0;
    const isUploading = this.isRunning('uploadImageToServer', 'changePhoto');
    return (
      <Content grayBg contentContainerStyle={{ padding: 10 }}>
        <Card HpaddingSml>
          <LinkFormRow text={t(`${TEXTS}.changeLogo`)} isBusy={isUploading} onPress={this.chooseLogo}>
            <Thumbnail source={team.logo} style={AppStyles.mediumAvatarBorder} />
          </LinkFormRow>
          {this.renderName(team)}
          {hasAffiliations && (
            <PickerRow
              label={t(`${TEXTS}.affiliation`)}
              options={affiliations}
              {...this.choice('changeAffiliation', team, 'affiliationId', actions.changeAffiliationAsync)}
            />
          )}
          {teamColorVo?.avaliableTeamColorList && (
            <PickerRow
              label={t(`${TEXTS}.teamColor`)}
              options={optionsOf(teamColorVo.avaliableTeamColorList)}
              {...this.choice('changeTeamColor', team, 'hexCode', actions.changeTeamColorAsync)}
            />
          )}
          <PickerRow
            label={t(`${TEXTS}.acceptMemberRequests`)}
            options={[
              { label: t(`${TEXTS}.yes`), value: true },
              { label: t(`${TEXTS}.no`), value: false },
            ]}
            {...this.choice(
              'changeTeamAutoAcceptRequest',
              team,
              'autoAcceptMemberRequest',
              actions.changeTeamAutoAcceptRequestAsync,
            )}
          />
          <PickerRow
            label={t(`${TEXTS}.lookingForPlayers`)}
            options={[
              { label: t(`${TEXTS}.pleaseSelect`), value: 0 },
              { label: t(`${TEXTS}.notLookingPlayers`), value: 1 },
              { label: t(`${TEXTS}.lookingPlayers`), value: 2 },
            ]}
            {...this.choice('changeTeamLookForPlayer', team, 'lookingForPlayers', actions.changeTeamLookForPlayerAsync)}
          />
        </Card>
        <ListHeader text={t(`${TEXTS}.description`)} />
        <Card HpaddingSml>
          <AutosaveInput
            multiline
            scrollEnabled={false}
            submitBehavior="blurAndSubmit"
            {...this.text(team.description, `${TEXTS}.inputInvalidDescriptionNote`, this.changeDescription)}
            saving={this.progress('changeTeamDescription')}
            placeholder={t(`${TEXTS}.pleaseInputTeamDescription`)}
            accessibilityLabel={t(`${TEXTS}.description`)}
            style={{ minHeight: 100, paddingVertical: 10, textAlignVertical: 'top' }}
          />
        </Card>
      </Content>
    );
  }

  render() {
    const { viewModel } = this.props.localState;
    return (
      <ScreenFrame
        title={t(`${TEXTS}.title`, { teamName: this.navParams.teamName })}
        onBack={this.goBack}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        footer={viewModel && <AdsUnit />}
      >
        {viewModel && <MarkDirtyContext value={neverDirty}>{this.renderForm(viewModel)}</MarkDirtyContext>}
      </ScreenFrame>
    );
  }
}

export const TeamSettingScreen = connectScreen(teamSetting, TeamSetting);
