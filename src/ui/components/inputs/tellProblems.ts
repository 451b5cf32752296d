import { Keyboard } from 'react-native';
import { ToastHelper } from '@/core/ToastHelper';
import { showFirstMarked } from '@/ui/kit';

/** Says what keeps a form from being sent, a line each, and shows the first field that is marked; false for nothing. */
export function tellProblems(found: (string | false | null | undefined)[]): boolean {
  const problems = found.filter(Boolean);
  if (!problems.length) return false;
  Keyboard.dismiss();
  ToastHelper.danger(problems.join('\n'));
  showFirstMarked();
  return true;
}
