import { Keyboard } from 'react-native';
import { messageOf } from '@/core/api/ApiError';
import { callHost } from '@/core/prompts';
import { ToastHelper } from '@/core/ToastHelper';
import { scrollToFirstError } from '@/ui/kit';

/**
 * Shows what keeps a form from being sent, one problem per line, and scrolls to the first marked field. Returns false
 * if there is no problem.
 */
export function showFormErrors(found: (string | false | null | undefined)[]): boolean {
  const problems = found.filter(Boolean);
  if (!problems.length) {
    // The earlier problems are solved, so hide their message.
    callHost('toast', toast => toast.hide());
    return false;
  }
  Keyboard.dismiss();
  const message = problems.join('\n');
  // At the bottom, so that the message doesn't cover the first marked field, which is near the top.
  ToastHelper.danger({ text: message, position: 'bottom' });
  scrollToFirstError(() => callHost('toast', toast => toast.hide(messageOf({ message }))));
  return true;
}
