import { AdsUnit } from '@/ads/AdsUnit';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { commonView } from '@/core/commonView';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { defineSlice, type ExecutedAction, emptySlice, operation } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Body, Button, Card, Content, Footer, Input, Item, Text } from '@/ui/kit';
import { MeService } from '../MeService';
import { passwordProblem } from './passwordProblem';

const resetPassword = defineSlice('screens.me.resetPassword', emptySlice(), {
  loadScreenView: commonView(),
  changePassword: operation(MeService.changeMemberPassword),
});

const FIELDS = ['oldPassword', 'newPassword', 'confirmPassword'] as const;
type Passwords = Record<(typeof FIELDS)[number], string>;

class ResetPassword extends AuthorizedScreen<typeof resetPassword.initialState, object, Passwords> {
  readonly routeName = Routes.app.me.resetPassword;
  state: Passwords = { oldPassword: '', newPassword: '', confirmPassword: '' };

  actionHandlers = {
    [resetPassword.types.changePassword]: {
      done: () => NavigationService.navigateToPage(Routes.app.me.setting),
      error: ({ error }: ExecutedAction) => this.displayError(error),
    },
  };

  componentDidMount() {
    super.componentDidMount();
    this.dispatch(resetPassword.actions.loadScreenViewAsync('', ENTITY_TYPE.ACCOUNT));
  }

  private change = () => {
    const { oldPassword, newPassword, confirmPassword } = this.state;
    const problem = passwordProblem(oldPassword, newPassword, confirmPassword);
    if (problem) ToastHelper.danger(problem);
    else this.dispatch(resetPassword.actions.changePasswordAsync(oldPassword, newPassword, confirmPassword));
  };

  render() {
    const change = this.progress('changePassword');
    return (
      <ScreenFrame
        title={t('screens.me.resetPassword.changePassword')}
        onBack={this.goBack}
        footer={
          <>
            <AdsUnit />
            <Footer withPadding>
              <Body>
                <Button full light onPress={this.goBack}>
                  {t('screens.me.resetPassword.cancel')}
                </Button>
                <LoadingButton full primary isLoading={change?.isExecuting} onPress={this.change}>
                  {t('screens.me.resetPassword.ok')}
                </LoadingButton>
              </Body>
            </Footer>
          </>
        }
      >
        <Content grayBg contentContainerStyle={{ padding: 12 }}>
          {change?.error && (
            <Text danger role="alert" style={{ padding: 8 }}>
              {change.error.message}
            </Text>
          )}
          <Card HpaddingSml>
            {FIELDS.map((name, index) => (
              <Item key={name} last={index === FIELDS.length - 1}>
                <Input
                  secureTextEntry
                  autoCapitalize="none"
                  placeholder={t(`screens.me.resetPassword.${name}`)}
                  value={this.state[name]}
                  onChangeText={text => this.setState({ [name]: text } as Pick<Passwords, typeof name>)}
                />
              </Item>
            ))}
          </Card>
        </Content>
      </ScreenFrame>
    );
  }
}

export const ResetPasswordScreen = connectScreen(resetPassword, ResetPassword);
