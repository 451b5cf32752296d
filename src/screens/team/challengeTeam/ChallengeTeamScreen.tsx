import { StyleSheet } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { type ActionHandler, createHandlers } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { type TextKey, t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { MultilineTextInput } from '@/ui/components/inputs/MultilineTextInput';
import { showFormErrors } from '@/ui/components/inputs/showFormErrors';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { LoadingButton, type LoadingButtonProps } from '@/ui/components/progress/LoadingButton';
import { Body, Button, Content, Footer, Text } from '@/ui/kit';
import { ChallengeAction } from '../challenge';
import { type ChallengeVO, challengeTeam, changeChallengeRequest, type HandleChallengeRequestVO } from './actions';

const { app } = Routes;
const { actions } = challengeTeam;
const TEXTS = 'screens.team.challengeTeam';
const FIELDS = [
  { field: 'availabilityInfo', title: `${TEXTS}.yourAvailability`, missing: `${TEXTS}.pleaseEnterAvailabilityTime` },
  { field: 'contactInfo', title: `${TEXTS}.contactInfo`, missing: `${TEXTS}.pleaseEnterContactInfo` },
] as const;

/** Captains challenge another team to a game here, and answer or cancel challenges. */
class ChallengeTeam extends AuthorizedScreen<typeof challengeTeam> {
  readonly routeName = app.team.challengeTeam;

  private resultHandlers = (text: TextKey): ActionHandler => ({
    done: () => {
      ToastHelper.success({ text: t(text), position: 'center' });
      this.goBackAfter();
    },
    error: this.showError,
  });
  actionHandlers = createHandlers(challengeTeam, {
    sendChallengeRequest: this.resultHandlers(`${TEXTS}.sendChallengeSuccess`),
    handleChallengeRequest: this.resultHandlers(`${TEXTS}.operateSuccessful`),
  });

  private get isNew() {
    return !(this.navParams.challengeId > 0);
  }
  private get isReceived() {
    return this.navParams.action === ChallengeAction.Answer;
  }

  /** The request is always about the other team. */
  load = () => {
    const { challengeId, initiatorTeamId, acceptorTeamId } = this.navParams;
    const { TEAM } = ENTITY_TYPE;
    if (this.isNew) {
      this.dispatch(actions.loadInitialChallengeViewAsync(acceptorTeamId, TEAM, initiatorTeamId, acceptorTeamId));
    } else {
      const otherTeamId = this.isReceived ? initiatorTeamId : acceptorTeamId;
      this.dispatch(actions.loadChallengeRequestViewAsync(otherTeamId, TEAM, challengeId));
    }
  };

  getFormValues = () => this.props.pageStore.state.viewModel;
  private send = () => {
    const { initiatorTeamId, acceptorTeamId } = this.navParams;
    const { availabilityInfo, contactInfo } = this.props.pageStore.state.viewModel!;
    const texts = { availabilityInfo: availabilityInfo ?? '', contactInfo: contactInfo ?? '' };
    const challenge = { initiatorTeamId, acceptorTeamId, ...texts };
    const problems = [
      ...(initiatorTeamId && acceptorTeamId ? [] : [t(`${TEXTS}.invalidParameters`)]),
      ...FIELDS.filter(({ field }) => !challenge[field].trim()).map(({ missing }) => t(missing)),
    ];
    if (!showFormErrors(problems)) this.submitForm(actions.sendChallengeRequestAsync(challenge));
  };

  private answer = (action: HandleChallengeRequestVO['action'], type: HandleChallengeRequestVO['type']) => () => {
    const { challengeId, initiatorTeamId, acceptorTeamId: teamId } = this.navParams;
    const ownTeamId = this.isReceived ? teamId : initiatorTeamId;
    this.submitForm(actions.handleChallengeRequestAsync({ challengeId, teamId, action, type }, ownTeamId));
  };

  private openChat = () =>
    NavigationService.navigateToPage(app.conversation.chat, {
      members: [{ id: this.props.localState.viewModel!.initiatorCaptainId }],
      subject: t(`${TEXTS}.challengeChat`),
    });

  private renderTexts(challenge: ChallengeVO) {
    return FIELDS.map(({ field, title }) => [
      <ListHeader key={title} text={t(title)} />,
      this.isNew ? (
        <MultilineTextInput
          key={field}
          value={challenge[field] ?? ''}
          onChangeText={text => void this.dispatch(changeChallengeRequest({ [field]: text }))}
          placeholder={t(`${TEXTS}.exImFree`)}
          accessibilityLabel={t(title)}
          style={styles.text}
        />
      ) : (
        <Text key={field} style={styles.text}>
          {challenge[field]}
        </Text>
      ),
    ]);
  }

  private renderButtons() {
    const operation = this.progress(this.isNew ? 'sendChallengeRequest' : 'handleChallengeRequest');
    const button = (text: TextKey, onPress: () => void, look: LoadingButtonProps) => (
      // After a success the page stays open for a moment. In that time the same request can't be sent again.
      <LoadingButton
        full
        {...look}
        isLoading={operation?.isExecuting}
        disabled={operation?.isDone && this.isAllSent()}
        onPress={onPress}
      >
        {t(text)}
      </LoadingButton>
    );
    if (this.isNew) return button(`${TEXTS}.sendRequest`, this.send, { primary: true });
    const { action } = this.navParams;
    if (action === ChallengeAction.Cancel) {
      return button(`${TEXTS}.cancelRequest`, this.answer('delete', 1), { danger: true });
    }
    // An accepted challenge is a game already.
    if (action !== ChallengeAction.Answer) return null;
    return (
      <>
        {button(`${TEXTS}.accept`, this.answer('accept', 0), { primary: true })}
        {button(`${TEXTS}.reject`, this.answer('delete', 0), { danger: true })}
      </>
    );
  }

  private titleOf(challenge: ChallengeVO | null): string {
    if (!challenge) return t(`${TEXTS}.challengeTeam`);
    if (!this.isNew && !this.isReceived) return t(`${TEXTS}.pendingRequest`);
    const { initiatorTeamName: initialTeam, acceptorTeamName: acceptTeam } = challenge;
    return t(`${TEXTS}.title`, { initialTeam, acceptTeam });
  }

  render() {
    const { viewModel } = this.props.localState;
    return (
      <ScreenFrame
        title={this.titleOf(viewModel)}
        onBack={this.goBack}
        loading={this.progress(this.isNew ? 'loadInitialChallengeView' : 'loadChallengeRequestView')}
        onRetry={this.load}
        footer={
          <>
            {viewModel && (
              <Footer withPadding>
                <Body>{this.renderButtons()}</Body>
              </Footer>
            )}
            <AdsUnit />
          </>
        }
      >
        {viewModel && (
          <Content>
            {this.renderTexts(viewModel)}
            {!this.isNew && this.isReceived && (
              <Button full primary bordered onPress={this.openChat} style={{ margin: 12 }}>
                {t(`${TEXTS}.sendMessage`)}
              </Button>
            )}
          </Content>
        )}
      </ScreenFrame>
    );
  }
}

const styles = StyleSheet.create({
  text: { paddingHorizontal: 12, paddingVertical: 12, lineHeight: 20, backgroundColor: '#fff' },
});

export const ChallengeTeamScreen = connectScreen(challengeTeam, ChallengeTeam);
