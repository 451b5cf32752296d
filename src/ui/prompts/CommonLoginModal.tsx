import { useEffect, useRef, useState } from 'react';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { callHost, mountHost } from '@/core/prompts';
import { t } from '@/i18n';
import { Button } from '@/ui/kit';
import { Dialog } from '../components/dialog/Dialog';
import { PromptNote } from './PromptNote';

/** Asks a guest to sign in. Mounted once for the whole app. `callHost('login', …)` opens it. */
export function CommonLoginModal() {
  const [isShown, setShown] = useState(false);
  /** The callback of the latest `show`. */
  const onCancel = useRef<(() => void) | undefined>(undefined);
  useEffect(
    () =>
      mountHost('login', {
        show: callback => {
          callHost('toast', toast => toast.hide());
          onCancel.current = callback;
          setShown(true);
        },
      }),
    [],
  );

  const close = (then?: () => void) => {
    onCancel.current = undefined;
    setShown(false);
    if (then) setTimeout(then, 0);
  };
  const cancel = () => close(onCancel.current);
  const signIn = () => close(() => NavigationService.navigateToPage(Routes.app.self));

  return (
    <Dialog visible={isShown} tapOutsideCloseCallBack={cancel}>
      <Dialog.Body>
        <PromptNote text={t('components.ui.commonLoginModal.pleaseLogin')} />
      </Dialog.Body>
      <Dialog.Footer>
        <Button full warning style={{ flex: 1 }} onPress={cancel}>
          {t('components.ui.commonLoginModal.cancel')}
        </Button>
        <Button full primary style={{ flex: 1 }} onPress={signIn}>
          {t('components.ui.commonLoginModal.login')}
        </Button>
      </Dialog.Footer>
    </Dialog>
  );
}
