import { ENTITY_TYPE } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { pauseWaivers } from '@/core/screens/accountRequirements';
import { connectScreen } from '@/core/screens/connectScreen';
import { MarkDirtyContext, neverDirty } from '@/core/screens/dirtyTracking';
import { createHandlers, type ExecutedAction } from '@/core/store/slice';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Content, Text } from '@/ui/kit';
import { backToAdminHandler } from '../backToAdminHandler';
import { signWaiver } from './actions';
import type { WaiverRequest } from './service';
import { NO_INPUTS, SignButton, signRequest, WaiverForm, type WaiverInputs } from './WaiverForm';
import { WaiverPager } from './WaiverPager';

const { app } = Routes;
const TEXTS = 'screens.me.signWaiver';

interface State {
  /** The member's entries, by the waiver's ID. */
  inputs: Record<string, WaiverInputs>;
}

/** The waivers that the member must sign before they can use the app. */
class SignWaiver extends AuthorizedScreen<typeof signWaiver, object, State> {
  readonly routeName = app.me.signWaiver;
  state: State = { inputs: {} };

  actionHandlers = createHandlers(signWaiver, {
    loadScreenView: {
      done: ({ isAfterFailure }, { waivers }) => {
        if (waivers.length) return;
        pauseWaivers();
        // The last signature has arrived, although its reply was lost.
        if (isAfterFailure) NavigationService.reopenMainTabs();
      },
    },
    signWaiver: {
      done: (_signing: ExecutedAction, { waivers }: typeof signWaiver.initialState) => {
        if (!waivers.length) NavigationService.reopenMainTabs();
      },
      error: this.showError,
    },
  });

  load = () => this.dispatch(signWaiver.actions.loadScreenViewAsync(this.navParams.memberId ?? '', ENTITY_TYPE.MEMBER));

  private renderWaiver = (waiver: WaiverRequest) => {
    const inputs = this.state.inputs[waiver.id] ?? NO_INPUTS;
    const form = {
      questions: waiver.questions,
      needsSignature: waiver.requireDigitalSignature,
      inputs,
      onChange: (next: WaiverInputs) => this.setState(state => ({ inputs: { ...state.inputs, [waiver.id]: next } })),
    };
    const sign = () => {
      const request = signRequest(waiver.id, waiver.waiverForOption, inputs, waiver.questions);
      this.dispatch(signWaiver.actions.signWaiverAsync(request));
    };
    return (
      <Content key={waiver.id} grayBg contentContainerStyle={{ padding: 12, gap: 12 }}>
        <Text note>{`${t(`${TEXTS}.waiverfrom`)}: ${waiver.waiverRequestFrom}`}</Text>
        <WaiverForm {...form} statement={waiver.statement} content={waiver.content} />
        <SignButton {...form} isSigning={this.progress('signWaiver')?.isExecuting} onSign={sign} />
      </Content>
    );
  };

  render() {
    const { waivers } = this.props.localState;
    const load = this.progress('loadScreenView');
    // If there is nothing to sign, members must be able to leave the page.
    const canLeave = waivers.length === 0 && !load?.isExecuting;
    return (
      <ScreenFrame
        title={t(`${TEXTS}.signWaiver`)}
        onBack={backToAdminHandler() ?? (canLeave ? this.goBack : undefined)}
        loading={load}
        onRetry={this.load}
      >
        {waivers.length > 0 && (
          // The state keeps the inputs of each waiver, so the list can load again. Then it loses waivers that were
          // signed although the reply was lost.
          <MarkDirtyContext value={neverDirty}>
            <WaiverPager>{waivers.map(this.renderWaiver)}</WaiverPager>
          </MarkDirtyContext>
        )}
        {load?.isDone && waivers.length === 0 && !this.progress('signWaiver')?.isDone && (
          <EmptyState text={t(`${TEXTS}.nothingToSign`)} />
        )}
      </ScreenFrame>
    );
  }
}

export const SignWaiverScreen = connectScreen(signWaiver, SignWaiver);
