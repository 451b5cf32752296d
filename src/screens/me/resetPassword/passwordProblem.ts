import { isPassword } from '@/core/validators';
import { type TextKey, t } from '@/i18n';

const text = (
  name: 'passwordShouldNotBeNull' | 'newPasswordInvalid' | 'inputInvalidPasswordNote' | 'passwordNotEqualNote',
) => t(`screens.me.resetPassword.${name}` satisfies TextKey);

/** What stands in the way of a change of password, the first rule that applies. */
export function passwordProblem(oldPwd: string, newPwd: string, confirmPwd: string): string | undefined {
  if (!oldPwd || !newPwd || !confirmPwd) return text('passwordShouldNotBeNull');
  if (newPwd === oldPwd) return text('newPasswordInvalid');
  if (!isPassword(newPwd) || !isPassword(confirmPwd)) return text('inputInvalidPasswordNote');
  if (newPwd !== confirmPwd) return text('passwordNotEqualNote');
}
