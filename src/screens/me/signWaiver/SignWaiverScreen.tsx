import { View } from 'react-native';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { NavigationAction, NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { type ExecutedAction, on } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Content, Icon, Text } from '@/ui/kit';
import { signWaiver } from './actions';
import type { WaiverRequest } from './service';
import { canSign, NO_INPUTS, signRequest, WaiverForm, type WaiverInputs } from './WaiverForm';

const { app } = Routes;
const TEXTS = 'screens.me.signWaiver';

interface State {
  /** Which waiver of the list is shown. */
  page: number;
  /** What was entered, by the waiver's id. */
  inputs: Record<string, WaiverInputs>;
}

/** The waivers that the member has to sign before anything else, one at a time. */
class SignWaiver extends AuthorizedScreen<typeof signWaiver, object, State> {
  readonly routeName = app.me.signWaiver;
  state: State = { page: 0, inputs: {} };

  actionHandlers = on(signWaiver, {
    signWaiver: {
      done: (_signing: ExecutedAction, { waivers }: typeof signWaiver.initialState) => {
        if (!waivers.length) NavigationService.navigateByAction(NavigationAction.RESET, app.main.self);
      },
      error: ({ error }) => this.displayError(error),
    },
  });

  componentDidMount() {
    super.componentDidMount();
    if (this.isAdmitted()) this.load();
  }

  private load = () =>
    this.dispatch(signWaiver.actions.loadScreenViewAsync(this.navParams.memberId ?? '', ENTITY_TYPE.MEMBER));

  private sign = (waiver: WaiverRequest, inputs: WaiverInputs) => {
    if (waiver.requireDigitalSignature && !inputs.signature) {
      return ToastHelper.danger(t(`${TEXTS}.plzLeaveDigitalSignature`));
    }
    const request = signRequest(waiver.id, waiver.waiverForOption, inputs, waiver.questions);
    this.dispatch(signWaiver.actions.signWaiverAsync(request));
  };

  private renderWaiver(waivers: WaiverRequest[], page: number) {
    const waiver = waivers[page]!;
    const inputs = this.state.inputs[waiver.id] ?? NO_INPUTS;
    const turn = (by: 1 | -1) => (
      <Button
        transparent
        aria-label={t(by > 0 ? 'screens.league.takeQuiz.next' : 'screens.league.takeQuiz.previous')}
        disabled={!waivers[page + by]}
        onPress={() => this.setState({ page: page + by })}
      >
        <Icon name={by > 0 ? 'chevron-forward' : 'chevron-back'} xs />
      </Button>
    );
    return (
      <Content key={waiver.id} grayBg contentContainerStyle={{ padding: 12, gap: 12 }}>
        <View style={{ flexDirection: 'row', alignItems: 'center' }}>
          <Text note style={{ flex: 1 }}>
            {`${t(`${TEXTS}.waiverfrom`)}: ${waiver.waiverRequestFrom}`}
          </Text>
          {waivers.length > 1 && (
            <>
              {turn(-1)}
              <Text note>{`${page + 1} / ${waivers.length}`}</Text>
              {turn(1)}
            </>
          )}
        </View>
        <WaiverForm
          statement={waiver.statement}
          content={waiver.content}
          needsSignature={waiver.requireDigitalSignature}
          questions={waiver.questions}
          inputs={inputs}
          onChange={next => this.setState(state => ({ inputs: { ...state.inputs, [waiver.id]: next } }))}
        />
        <LoadingButton
          full
          primary
          disabled={!canSign(inputs, waiver.questions)}
          isLoading={this.progress('signWaiver')?.isExecuting}
          onPress={() => this.sign(waiver, inputs)}
        >
          {t(`${TEXTS}.sign`)}
        </LoadingButton>
      </Content>
    );
  }

  render() {
    const { waivers } = this.props.localState;
    const load = this.progress('loadScreenView');
    // Without anything to sign the page would hold the member for ever.
    const canLeave = waivers.length === 0 && !load?.isExecuting;
    return (
      <ScreenFrame
        title={t(`${TEXTS}.signWaiver`)}
        onBack={canLeave ? this.goBack : undefined}
        loading={load}
        onRetry={this.load}
      >
        {waivers.length > 0 && this.renderWaiver(waivers, Math.min(this.state.page, waivers.length - 1))}
        {load?.isDone && waivers.length === 0 && !this.progress('signWaiver')?.isDone && (
          <EmptyState text={t(`${TEXTS}.nothingToSign`)} />
        )}
      </ScreenFrame>
    );
  }
}

export const SignWaiverScreen = connectScreen(signWaiver, SignWaiver);
