import { Keyboard } from 'react-native';
import { messageOf } from '@/core/api/ApiError';
import { callHost } from '@/core/prompts';
import { ToastHelper } from '@/core/ToastHelper';
import { scrollToFirstError } from '@/ui/kit';

/** Says what keeps a form from being sent, a line each, and shows the first field that is marked; false for nothing. */
export function showFormErrors(found: (string | false | null | undefined)[]): boolean {
  const problems = found.filter(Boolean);
  if (!problems.length) {
    // What was said before has been put right.
    callHost('toast', toast => toast.hide());
    return false;
  }
  Keyboard.dismiss();
  const message = problems.join('\n');
  // The first field stands near the top: what is said of it leaves it free.
  ToastHelper.danger({ text: message, position: 'bottom' });
  scrollToFirstError(() => callHost('toast', toast => toast.hide(messageOf({ message }))));
  return true;
}
