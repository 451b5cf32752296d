import { View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { isRefusal } from '@/core/api/ApiError';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers, defineSlice, emptySlice, operation, query } from '@/core/store/slice';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { Content } from '@/ui/kit';
import { backToAdminHandler } from '../backToAdminHandler';
import { SignWaiverService, type WaiverViewVo } from '../signWaiver/service';
import { NO_INPUTS, SignButton, signRequest, WaiverForm, type WaiverInputs } from '../signWaiver/WaiverForm';

const { app } = Routes;
const TEXTS = 'screens.me.signWaiverPrompt';

const signWaiverPrompt = defineSlice(
  'screens.signWaiverPrompt',
  emptySlice<WaiverViewVo>(),
  {
    loadScreenView: query(SignWaiverService.loadPromptView, {
      done: (state, { data }) => ({ ...state, viewModel: data.waiverViewVo }),
    }),
    signWaiver: operation(SignWaiverService.signWaiver),
  },
  {},
  { prefix: 'screens.me.signWaiverPrompt' },
);

/** The single waiver that the member's school requires. */
class SignWaiverPrompt extends AuthorizedScreen<typeof signWaiverPrompt, object, WaiverInputs> {
  readonly routeName = app.me.signWaiverPrompt;
  state: WaiverInputs = NO_INPUTS;

  actionHandlers = createHandlers(signWaiverPrompt, {
    signWaiver: {
      done: () => NavigationService.reopenMainTabs(),
      error: this.showError,
    },
  });

  private change = (inputs: WaiverInputs) => this.setState(inputs);

  load = () =>
    this.dispatch(signWaiverPrompt.actions.loadScreenViewAsync(this.navParams.memberId ?? '', ENTITY_TYPE.MEMBER));

  private sign = ({ waiverRequestId, waiverQuestions }: WaiverViewVo) =>
    this.dispatch(
      signWaiverPrompt.actions.signWaiverAsync(signRequest(waiverRequestId, 'network', this.state, waiverQuestions)),
    );

  render() {
    const { viewModel } = this.props.localState;
    const load = this.progress('loadScreenView');
    return (
      <ScreenFrame
        title={t(`${TEXTS}.signWaiver`)}
        // Members can't skip the waiver, unless it fails to load or the server refuses the signature.
        onBack={
          backToAdminHandler() ??
          (load?.error || isRefusal(this.progress('signWaiver')?.error) ? this.goBack : undefined)
        }
        loading={load}
        onRetry={this.load}
        footer={
          viewModel && (
            <>
              <View style={{ margin: 12 }}>
                {/* Only the server checks whether the signature is missing. */}
                <SignButton
                  questions={viewModel.waiverQuestions}
                  inputs={this.state}
                  onChange={this.change}
                  isSigning={this.progress('signWaiver')?.isExecuting}
                  onSign={() => this.sign(viewModel)}
                />
              </View>
              <AdsUnit />
            </>
          )
        }
      >
        {viewModel && (
          <Content grayBg contentContainerStyle={{ padding: 12 }}>
            <WaiverForm
              {...viewModel.waiver}
              needsSignature={viewModel.showDigitalSignature}
              questions={viewModel.waiverQuestions}
              inputs={this.state}
              onChange={this.change}
            />
          </Content>
        )}
      </ScreenFrame>
    );
  }
}

export const SignWaiverPromptScreen = connectScreen(signWaiverPrompt, SignWaiverPrompt);
