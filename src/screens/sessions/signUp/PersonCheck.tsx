import { useEffect, useRef } from 'react';
import { AppConfig } from '@/core/AppConfig';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { ScriptFrame } from '@/ui/components/html/ScriptFrame';
import type { SessionArea } from '../records';

const FAILURES = ['cancel', 'error', 'expired'];
/** Gives the user time to see the tick after they have passed. */
const DELAY = 1500;

/**
 * A web page with the challenge. It reports the answer, or why there is none. Some networks answer with a page of their
 * own instead of the script. Then `grecaptcha` is missing.
 */
const challenge = (siteKey: string) => `<!doctype html><meta name="viewport" content="width=device-width">
<body style="display:flex;justify-content:center;margin:12px 0"><div id="challenge"></div>
<script>
function report(text) { window.ReactNativeWebView.postMessage(text) }
function draw() {
  grecaptcha.render('challenge', {
    sitekey: ${JSON.stringify(siteKey).replace(/</g, '\\u003c')},
    callback: report,
    'expired-callback': function () { report('expired') },
    'error-callback': function () { report('error') }
  })
}
</script>
<script src="https://www.google.com/recaptcha/api.js?onload=draw&render=explicit&hl=en" async defer
  onload="window.grecaptcha || report('error')" onerror="report('error')"></script>`;

interface PersonCheckProps {
  area: SessionArea;
  /** Gets the token with which the server checks the answer. */
  onPass: (token: string) => void;
  onClose: () => void;
}

/** Checks that the user is a person. */
export function PersonCheck({ area, onPass, onClose }: PersonCheckProps) {
  const passing = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(passing.current), []);

  const handle = (answer: string) => {
    if (!answer) return;
    if (FAILURES.includes(answer)) {
      ToastHelper.danger(t(`screens.${area}.registerSession.recaptchaError`));
      onClose();
    } else passing.current = setTimeout(() => onPass(answer), DELAY);
  };
  return (
    <Dialog visible tapOutsideCloseCallBack={() => handle('cancel')}>
      <Dialog.Header />
      <Dialog.Body style={{ height: 480, maxHeight: '100%' }}>
        <ScriptFrame
          html={challenge(AppConfig.RECAPTCHA_SITE_KEY)}
          baseUrl={AppConfig.RECAPTCHA_BASE_URL}
          url={`/personCheck.html?key=${encodeURIComponent(AppConfig.RECAPTCHA_SITE_KEY)}`}
          onMessage={handle}
          label="reCAPTCHA"
          style={{ flex: 1 }}
        />
      </Dialog.Body>
    </Dialog>
  );
}
