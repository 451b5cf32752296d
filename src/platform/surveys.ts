import { Platform } from 'react-native';
import { showVendorPage } from './vendorPages';

export const POLLFISH_EVENT = {
  SURVEY_RECEIVED: 'surveyReceived',
  SURVEY_COMPLETED: 'surveyCompleted',
  SURVEY_NOT_ELIGIBLE: 'surveyNotEligible',
  SURVEY_NOT_AVAILABLE: 'surveyNotAvailable',
  SURVEY_OPENED: 'surveyOpened',
  SURVEY_CLOSED: 'surveyClosed',
} as const;
type SurveyEvent = (typeof POLLFISH_EVENT)[keyof typeof POLLFISH_EVENT];

const listeners: { event: SurveyEvent; handler: () => void }[] = [];
let apiKey = '';
let isStarted = false;

/** There is one survey in each run of the app. */
let isAnswered = false;

/**
 * Surveys. Members who complete one see no ads for a week. The settings `POLLFISH_API_KEY` (for iOS) and
 * `POLLFISH_API_ANDROID_KEY` (for Android and browsers) switch the surveys on. A real service says whether it has a
 * survey (`surveyAvailable`), shows it (`show`), and raises `SURVEY_COMPLETED` when the member has completed it.
 *
 * This stands in for the vendor's package. The survey is a single question. In the browser, events can also be simulated:
 * `dispatchEvent(new Event('surveyCompleted'))`
 */
export const PollfishHelper = {
  /** If the key is empty, the service stays off, and there is no survey. */
  initPollfish(pollfishApiAndroidKey: string, pollfishApiKey: string): void {
    apiKey = Platform.OS === 'ios' ? pollfishApiKey : pollfishApiAndroidKey;
    if (isStarted || Platform.OS !== 'web') return;
    isStarted = true;
    for (const event of Object.values(POLLFISH_EVENT)) {
      window.addEventListener(event, () => PollfishHelper.raise(event));
    }
  },

  /** Only an event's newest listener is called, so that a survey is reported once. Returns a function to remove it. */
  addEventListener(event: SurveyEvent, handler: () => void): () => void {
    const listener = { event, handler };
    listeners.push(listener);
    return () => {
      const at = listeners.indexOf(listener);
      if (at >= 0) listeners.splice(at, 1);
    };
  },

  surveyAvailable: async (): Promise<boolean> => Boolean(apiKey) && !isAnswered,
  show(): void {
    showVendorPage({
      kind: 'survey',
      onUse: () => {
        isAnswered = true;
        PollfishHelper.raise(POLLFISH_EVENT.SURVEY_COMPLETED);
      },
      onClose: () => PollfishHelper.raise(POLLFISH_EVENT.SURVEY_CLOSED),
    });
  },

  raise(event: SurveyEvent): void {
    listeners.findLast(listener => listener.event === event)?.handler();
  },
};
