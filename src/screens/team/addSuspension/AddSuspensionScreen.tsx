import { AdsUnit } from '@/ads/AdsUnit';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { DateRow } from '@/ui/components/inputs/DateRow';
import { PickerRow } from '@/ui/components/inputs/PickerRow';
import { TextRow } from '@/ui/components/inputs/TextRow';
import { choose } from '@/ui/components/picker/cascade';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Body, Card, Content, Footer } from '@/ui/kit';
import { type AddSuspensionViewModel, addSuspension } from './actions';
import { EVERYTHING, levelsOf, Program, type ScopeChoices, SuspensionType, scopeOf, teamScope } from './scope';

const { actions } = addSuspension;
const TEXTS = 'screens.team.addSuspension';
const MAX_GAMES = 10;
const READING_TIME = 1000;

/** A new choice in one picker clears the pickers after it. */
const CASCADE = (['program', 'sportId', 'leagueId', 'teamId', 'classId'] as const).map(choice => ({ choice }));
const YES_NO = [
  { label: t(`${TEXTS}.yes`), value: true },
  { label: t(`${TEXTS}.no`), value: false },
];
const ENDS = [
  { label: t(`${TEXTS}.indefinitely`), value: SuspensionType.Indefinitely },
  { label: t(`${TEXTS}.specificDate`), value: SuspensionType.SpecificDate },
  { label: t(`${TEXTS}.amountPaid`), value: SuspensionType.AmountPaid },
  { label: t(`${TEXTS}.numberOfGames`), value: SuspensionType.NumberOfGames },
];
const GAME_NUMBERS = Array.from({ length: MAX_GAMES }, (_, at) => ({ label: String(at + 1), value: at + 1 }));

interface FormState {
  suspensionType: number;
  startDate: Date;
  endDate: Date;
  paymentAmount: string;
  acceptOnlinePayment: boolean;
  gamesNumber: number;
  scope: ScopeChoices;
  /** The team whose games are counted, if the suspension ends after a number of games. */
  memberTeamId: string;
  suspensionDescription: string;
  suspensionInstruction: string;
  sendEmail: boolean;
}

/** Staff suspend a member. */
class AddSuspension extends AuthorizedScreen<typeof addSuspension, object, FormState> {
  readonly routeName = Routes.app.team.addSuspension;
  state: FormState = {
    suspensionType: SuspensionType.Indefinitely,
    startDate: new Date(),
    endDate: new Date(),
    paymentAmount: '',
    acceptOnlinePayment: false,
    gamesNumber: 1,
    scope: EVERYTHING,
    memberTeamId: this.navParams.teamId,
    suspensionDescription: '',
    suspensionInstruction: '',
    sendEmail: false,
  };

  actionHandlers = createHandlers(addSuspension, {
    getIntramuralSportList: { error: this.showError },
    getClubSportList: { error: this.showError },
    getLeagueList: { error: this.showError },
    getTeamList: { error: this.showError },
    getFitnessClassList: { error: this.showError },
    getMemberTeamList: { error: this.showError },
    suspendMember: {
      error: this.showError,
      done: () => {
        ToastHelper.success({ text: t(`${TEXTS}.addSuspensionSuccess`), duration: 5000 });
        this.goBackAfter(READING_TIME);
      },
    },
  });

  load = () => {
    const { memberId, teamId } = this.navParams;
    this.dispatch(actions.loadScreenViewAsync(memberId, ENTITY_TYPE.MEMBER, teamId));
  };

  /** The props of a row that edits one field of the form. */
  private field<Field extends keyof FormState>(field: Field) {
    return {
      isPreset: true,
      value: this.state[field],
      onChange: (value: FormState[Field] | null) => this.setState({ [field]: value } as Pick<FormState, Field>),
    };
  }

  private changeEnd = (suspensionType: number | null) => {
    this.setState({ suspensionType: suspensionType! });
    if (suspensionType === SuspensionType.NumberOfGames) {
      this.dispatch(actions.getMemberTeamListAsync(this.navParams.memberId));
    }
  };

  private changeScope = (field: keyof ScopeChoices, value: string | number | null, schoolId: string) => {
    const { choices: scope } = choose(CASCADE, this.state.scope, field, value);
    this.setState({ scope });
    for (const { list, target } of levelsOf(scope, schoolId)) {
      const load = this.progress(list, target);
      if (!load?.isExecuting && !load?.isDone) this.dispatch(actions[`${list}Async`](target));
    }
  };

  getFormValues = () => this.state;
  private suspend = () => {
    const { scope, memberTeamId, ...form } = this.state;
    const { schoolId } = this.props.localState.viewModel!;
    this.submitForm(
      actions.suspendMemberAsync({
        ...form,
        ...(this.memberTeams ? teamScope(memberTeamId) : scopeOf(scope, schoolId)),
        memberId: this.navParams.memberId,
        schoolId,
      }),
    );
  };

  /** If the reply was lost, the member may be suspended already. So ask before sending again. */
  private askAndSuspend = () => {
    if (!this.progress('suspendMember')?.error?.isUnreachable) return this.suspend();
    showAlert('', t(`${TEXTS}.mayBeSuspended`), [
      { text: t(`${TEXTS}.no`), style: 'cancel' },
      { text: t(`${TEXTS}.yes`), onPress: this.suspend },
    ]);
  };

  /** The member's teams. Null unless the suspension ends after a number of games and the teams have loaded. */
  private get memberTeams(): { value: string; text: string }[] | null {
    const isCounted = this.state.suspensionType === SuspensionType.NumberOfGames;
    const teams = this.progress('getMemberTeamList', this.navParams.memberId);
    return isCounted && teams?.isDone ? (teams.data ?? []) : null;
  }

  private renderEnd() {
    switch (this.state.suspensionType) {
      case SuspensionType.SpecificDate:
        return <DateRow label={t(`${TEXTS}.endsOn`)} {...this.field('endDate')} />;
      case SuspensionType.AmountPaid:
        return (
          <>
            <TextRow
              label="$"
              placeholder={t(`${TEXTS}.amountToPay`)}
              keyboardType="decimal-pad"
              {...this.text('paymentAmount')}
            />
            <PickerRow
              label={t(`${TEXTS}.acceptOnlinePayment`)}
              options={YES_NO}
              {...this.field('acceptOnlinePayment')}
            />
          </>
        );
      case SuspensionType.NumberOfGames:
        return <PickerRow label={t(`${TEXTS}.numberOfGames`)} options={GAME_NUMBERS} {...this.field('gamesNumber')} />;
    }
  }

  private renderScope({ schoolId, enableFitness, enableClub }: AddSuspensionViewModel) {
    const teams = this.memberTeams;
    const label = t(`${TEXTS}.suspendFrom`);
    const choicesOf = (list: typeof teams) => (list ?? []).map(({ text, value }) => ({ label: text, value }));
    if (teams) return <PickerRow label={label} options={choicesOf(teams)} {...this.field('memberTeamId')} />;
    const { scope } = this.state;
    return (
      <>
        <PickerRow
          isPreset
          label={label}
          value={scope.program}
          options={[
            { label: t(`${TEXTS}.everything`), value: Program.Everything },
            { label: t(`${TEXTS}.intramural`), value: Program.Intramural },
            ...(enableFitness ? [{ label: t(`${TEXTS}.fitness`), value: Program.Fitness }] : []),
            ...(enableClub ? [{ label: t(`${TEXTS}.club`), value: Program.Club }] : []),
          ]}
          onChange={program => this.changeScope('program', program, schoolId)}
        />
        {levelsOf(scope, schoolId).map(({ field, label: name, all, list, target }) => {
          const options = this.progress(list, target)?.data;
          return (
            options && (
              <PickerRow
                key={field}
                isPreset
                label={t(`${TEXTS}.${name}`)}
                value={scope[field]}
                options={[{ label: t(`${TEXTS}.${all}`), value: '' }, ...choicesOf(options)]}
                onChange={value => this.changeScope(field, value, schoolId)}
              />
            )
          );
        })}
      </>
    );
  }

  /** The props of a text field. */
  private text(field: 'paymentAmount' | 'suspensionDescription' | 'suspensionInstruction') {
    return { value: this.state[field], onChangeText: this.field(field).onChange };
  }

  render() {
    const { viewModel } = this.props.localState;
    const suspension = this.progress('suspendMember');
    return (
      <ScreenFrame
        title={t(`${TEXTS}.addNewSuspension`)}
        onBack={this.goBack}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        footer={
          viewModel && (
            <>
              <Footer withPadding>
                <Body>
                  <LoadingButton
                    full
                    primary
                    isLoading={suspension?.isExecuting}
                    disabled={suspension?.isDone && this.isAllSent()}
                    onPress={this.askAndSuspend}
                  >
                    {t(`${TEXTS}.suspendMember`)}
                  </LoadingButton>
                </Body>
              </Footer>
              <AdsUnit />
            </>
          )
        }
      >
        {viewModel && (
          <Content grayBg contentContainerStyle={{ padding: 10 }}>
            <Card HpaddingSml>
              <DateRow label={t(`${TEXTS}.startsOn`)} {...this.field('startDate')} />
              <PickerRow
                isPreset
                label={t(`${TEXTS}.endsOn`)}
                value={this.state.suspensionType}
                options={ENDS}
                onChange={this.changeEnd}
              />
              {this.renderEnd()}
              {this.renderScope(viewModel)}
              <TextRow
                label={t(`${TEXTS}.suspensionReason`)}
                placeholder={t(`${TEXTS}.suspensionReasonPlaceHolder`)}
                {...this.text('suspensionDescription')}
              />
              <TextRow
                label={t(`${TEXTS}.suspensionInstruction`)}
                placeholder={t(`${TEXTS}.suspensionInstructionPlaceHolder`)}
                {...this.text('suspensionInstruction')}
              />
              <PickerRow label={t(`${TEXTS}.sendEmail`)} options={YES_NO} {...this.field('sendEmail')} />
            </Card>
          </Content>
        )}
      </ScreenFrame>
    );
  }
}

export const AddSuspensionScreen = connectScreen(addSuspension, AddSuspension);
