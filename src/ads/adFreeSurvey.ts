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

/** A completed survey gives the member a week without ads. Several pages offer this. */

const TOAST_TIME = 1500;
type Texts = 'screens.member.default' | 'screens.components.loginDoneNotificationModal' | 'screens.me.becomeHero';

/** Calls `report` when the member has completed a survey. The returned function ends this. */
export function onSurveyCompleted(report: () => void): () => void {
  PollfishHelper.initPollfish(AppConfig.POLLFISH_API_ANDROID_KEY, AppConfig.POLLFISH_API_KEY);
  return PollfishHelper.addEventListener(POLLFISH_EVENT.SURVEY_COMPLETED, report);
}

/** The member whose completed survey could not be reported. */
let unreported: string | undefined;

export function reportSurvey(onSuccess: OnSuccess, onFailure: OnFailure): void {
  unreported = undefined;
  BecomeHeroService.finishAPPAdFreeSurvey(onSuccess, error => {
    unreported = SessionValues.get('userId');
    onFailure(error);
  });
}

/** If the member's last completed survey could not be reported, reports it again instead of showing another survey. */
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

/** Called when the server has accepted the survey. Opens the main tabs again, now without ads. */
export function confirmAdFreeWeek(texts: Texts): void {
  ToastHelper.success(t(`${texts}.NowYouAdFreeOneWeek`));
  setTimeout(() => NavigationService.navigateByAction(NavigationAction.RESET, Routes.app.main.self, {}), TOAST_TIME);
}
