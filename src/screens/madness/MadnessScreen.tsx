import { StyleSheet, View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { FloatingVideo } from '@/ads/video/FloatingVideo';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { BracketBanner } from '@/images/BracketBanner';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Button, Content, Icon, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { changeScreenState, type MadnessBracketItem, madnessDefault } from './actions';
import { SignUpDialog } from './signUp/SignUpDialog';
import { answersOf, CLOSED_FORM } from './signUp/signUp';

const { actions } = madnessDefault;
const { madness } = Routes.app;
const TEXTS = 'screens.madness.default';

/** The bracket challenges of a school. */
class MadnessDefault extends AuthorizedScreen<typeof madnessDefault> {
  readonly routeName = madness.self;

  private showSignedUp = () => ToastHelper.success({ text: t(`${TEXTS}.SignUpSuccess`), position: 'center' });
  actionHandlers = createHandlers(madnessDefault, {
    loadScreenView: {
      // If the reply to a sign-up was lost, this load closes the dialog, because the member is signed up.
      done: (_load, { signUpModalObj: { show } }) =>
        this.props.localState.signUpModalObj.show && !show && this.showSignedUp(),
    },
    signUp: {
      done: this.showSignedUp,
      error: this.showError,
    },
  });

  load = () => this.dispatch(actions.loadScreenViewAsync(this.navParams.id, ENTITY_TYPE.NETWORKMADNESS));

  private change = (fields: Parameters<typeof changeScreenState>[0]) => void this.dispatch(changeScreenState(fields));
  private openSignUp = (item: MadnessBracketItem) =>
    this.change({ ...CLOSED_FORM, show: true, bracketName: item.memberDefaultBracketName, currentMadnessItem: item });
  private closeSignUp = () => this.change({ ...CLOSED_FORM, currentMadnessItem: null });

  private signUp = () => {
    const { vm, signUpModalObj: form } = this.props.pageStore.state;
    const item = form.currentMadnessItem;
    if (!vm || !item) return;
    if (!form.bracketName) this.change({ isValid: false });
    const answers = answersOf(form, vm, TEXTS);
    if (!answers) return;
    const { networkId, memberId } = vm;
    const { id: madnessBracketId, playoffId } = item;
    this.dispatch(actions.signUpAsync({ madnessBracketId, networkId, playoffId, memberId, ...answers }));
  };

  private renderFooter() {
    const { vm, signUpModalObj } = this.props.localState;
    return (
      <>
        <AdsUnit />
        <SignUpDialog
          form={signUpModalObj}
          texts={TEXTS}
          offersPrizes={vm?.enableAllowPellomarSendEmailOptInMadnessFeature}
          isBusy={this.progress('signUp')?.isExecuting}
          onChange={this.change}
          onSubmit={this.signUp}
          onClose={this.closeSignUp}
        />
        <FloatingVideo unHideWhenUnmount />
      </>
    );
  }

  render() {
    const { vm } = this.props.localState;
    const items = vm?.madnessBracketOutList;
    return (
      <ScreenFrame
        title={t(`${TEXTS}.NetWorkMadnessBrackets`)}
        onBack={this.goBack}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        footer={this.renderFooter()}
      >
        {items !== undefined && !items?.length && <EmptyState text={t(`${TEXTS}.NoMadnessBracket`)} />}
        {items?.length ? (
          <Content>
            {items.map(item => (
              <ChallengeCard
                key={item.id}
                item={item}
                onPress={() => {
                  const { id, playoffId } = item;
                  NavigationService.navigateToPage(madness.detail, { networkId: vm!.networkId, playoffId, id });
                }}
                onSignUp={() => this.openSignUp(item)}
              />
            ))}
          </Content>
        ) : null}
      </ScreenFrame>
    );
  }
}

interface ChallengeCardProps {
  item: MadnessBracketItem;
  onPress: () => void;
  onSignUp: () => void;
}

const canSignUp = ({ memberHasSignUp, allowMemberSignUp }: MadnessBracketItem) => !memberHasSignUp && allowMemberSignUp;

const ChallengeCard = ({ item, onPress, onSignUp }: ChallengeCardProps) => (
  <Pressable
    containsButtons={canSignUp(item)}
    areaLabel={t('components.frame.view', { name: item.bracketName })}
    onPress={onPress}
    style={styles.card}
  >
    <BracketBanner isWomens={item.bannerType === 1} />
    <View style={{ flex: 1, gap: 3 }}>
      <Text lg white strong numberOfLines={2}>
        {item.bracketName}
      </Text>
      <Text xs style={{ color: AppColors.textWhite75 }}>
        {item.description}
      </Text>
    </View>
    {canSignUp(item) && (
      <Button small warning onPress={onSignUp} style={{ alignSelf: 'center' }}>
        {t(`${TEXTS}.SignUp`)}
      </Button>
    )}
    <Icon name="chevron-forward" xs style={{ color: '#fff' }} />
  </Pressable>
);

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 68,
    marginBottom: 5,
    paddingVertical: 10,
    paddingHorizontal: 14,
  },
});

export const MadnessScreen = connectScreen(madnessDefault, MadnessDefault);
