import { isPassword } from '@/core/validators';
import { t } from '@/i18n';

/** The message for the first rule that the entered passwords break. */
export function passwordProblem(oldPwd: string, newPwd: string, confirmPwd: string): string | undefined {
  if (!oldPwd || !newPwd || !confirmPwd) return t('screens.me.resetPassword.passwordShouldNotBeNull');
  if (newPwd === oldPwd) return t('screens.me.resetPassword.newPasswordInvalid');
  if (!isPassword(newPwd) || !isPassword(confirmPwd)) return t('screens.me.resetPassword.inputInvalidPasswordNote');
  if (newPwd !== confirmPwd) return t('screens.me.resetPassword.passwordNotEqualNote');
}
