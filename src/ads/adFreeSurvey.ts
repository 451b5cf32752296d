import { AppConfig } from '@/core/AppConfig';
import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { NavigationAction, NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { SessionValues } from '@/core/session/SessionValues';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { POLLFISH_EVENT, PollfishHelper } from '@/platform/surveys';
import { BecomeHeroService } from './becomeHero';

/** A completed survey gives the member a week without ads. What several pages need for it. */

const TOAST_TIME = 1500;
type Texts = 'screens.member.default' | 'screens.components.loginDoneNotificationModal' | 'screens.me.becomeHero';

/** Calls back when the member has completed a survey; returns how to stop. */
export function onSurveyCompleted(report: () => void): () => void {
  PollfishHelper.initPollfish(AppConfig.POLLFISH_API_ANDROID_KEY, AppConfig.POLLFISH_API_KEY);
  return PollfishHelper.addEventListener(POLLFISH_EVENT.SURVEY_COMPLETED, report);
}

/** The member whose completed survey could not be reported. */
let unreported: string | undefined;

/** Tells the server of a completed survey. */
export function reportSurvey(onSuccess: OnSuccess, onFailure: OnFailure): void {
  unreported = undefined;
  BecomeHeroService.finishAPPAdFreeSurvey(onSuccess, error => {
    unreported = SessionValues.get('userId');
    onFailure(error);
  });
}

/** Whoever has completed one already is asked for no other: its report is sent again. */
export async function startSurvey(texts: Texts, beforeShow: () => void): Promise<void> {
  if (unreported && unreported === SessionValues.get('userId')) {
    beforeShow();
    return PollfishHelper.raise(POLLFISH_EVENT.SURVEY_COMPLETED);
  }
  if (await PollfishHelper.surveyAvailable().catch(() => false)) {
    beforeShow();
    PollfishHelper.show();
  } else showAlert('', t(`${texts}.NoSurveyAvailableNow`), [{ text: t(`${texts}.OK`), style: 'cancel' }]);
}

/** The server has noted the survey: the main tabs start afresh, without ads. */
export function confirmAdFreeWeek(texts: Texts): void {
  ToastHelper.success(t(`${texts}.NowYouAdFreeOneWeek`));
  setTimeout(() => NavigationService.navigateByAction(NavigationAction.RESET, Routes.app.main.self, {}), TOAST_TIME);
}
