import { CODES, ENTITY_TYPE } from '@/core/AppConstants';
import type { ApiError } from '@/core/api/ApiError';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { CheckInPage } from '../../checkIn/CheckInPage';
import type { CheckInRequest, Offer } from '../../checkIn/records';
import type { AddParticipantNavParams } from '../addParticipant/AddParticipantPage';
import { handlersOf } from '../handlersOf';
import type { SessionArea } from '../records';
import { type SessionCheckInSlice, sessionCheckInSlice } from './slice';

/** How the desk of a session is opened. */
export interface SessionCheckInNavParams {
  sessionId: string | number;
  networkId: string;
  /** The session's. */
  title: string;
}

/** The code of a call that did not get through. */
const NOT_ANSWERED = 1;

/** Several reasons come in one message. */
const asList = (message: string) => {
  const reasons = message.split('||');
  return reasons.length > 1 ? reasons.map((reason, index) => `${index + 1}.${reason}`).join('\n') : message;
};

/** The desk of a session: staff check its participants in. */
abstract class SessionCheckInPage extends CheckInPage<SessionCheckInSlice['initialState']> {
  protected abstract readonly area: SessionArea;
  protected abstract readonly slice: SessionCheckInSlice;

  private get screen() {
    return this.reader === 'scan' ? 'scanCheckIn' : 'swipeCardCheckIn';
  }
  get routeName() {
    return Routes.app[this.area][this.screen];
  }
  protected get texts() {
    return `screens.${this.area}.${this.screen}` as const;
  }
  private get params() {
    return this.navParams as SessionCheckInNavParams;
  }
  protected get title() {
    return this.params.title;
  }
  protected get target() {
    return { eventId: this.params.sessionId, checkinWaitlistMember: false };
  }

  actionHandlers = handlersOf(this.props.visit.slice.types, {
    loadScreenView: this.handleLoad,
    checkInPlayer: this.handleCheckIn,
    createAccountAndCheckInPlayer: this.handleCheckIn,
  });

  protected load() {
    this.dispatch(this.slice.actions.loadScreenViewAsync(this.params.sessionId, ENTITY_TYPE.FITNESSSESSION));
  }
  protected send(request: CheckInRequest) {
    this.dispatch(this.slice.actions.checkInPlayerAsync(this.params.networkId, request));
  }
  protected createAccount(request: CheckInRequest) {
    this.dispatch(this.slice.actions.createAccountAndCheckInPlayerAsync(this.params.networkId, request));
  }

  protected offerFor({ code, message = '' }: ApiError): Offer | undefined {
    const { texts } = this;
    /** Whoever gets further is asked for the fee again. */
    const add = { isAddEligibleParticipants: true, checkIfNeedShowPaymentAlert: true };
    const addAnyway = t(`${texts}.addAnyway`);
    const requirements = { title: t(`${texts}.requirementsCheck`), text: t(`${texts}.checkInAnyway`) };
    switch (code) {
      case CODES.ACCOUNT_NOT_EXIST:
        return { message, text: t(`${texts}.CreateAccount`), permission: { ...add, isCreateAccounts: true } };
      case CODES.NOT_SESSION_MEMBER:
        return { message, text: t(`${texts}.AddParticipant`), permission: add };
      case CODES.SESSION_FULL:
        return { message: `${message}\n\n${t(`${texts}.atCapacityWarning`)}`, text: addAnyway, permission: add };
      case CODES.CHECK_IN_SESSION_WAITLIST_MEMBER: {
        const permission = { checkinWaitlistMember: true, checkIfNeedShowPaymentAlert: true };
        return { message, text: t(`${texts}.addToSession`), permission };
      }
      case CODES.REQUIRE_PAYMENT:
        return {
          title: t(`${texts}.paymentRequirementTitle`),
          message: `${t(`${texts}.paymentRequirementMessage`)}\n\n${t(`${texts}.paymentRequirementNote`)}`,
          text: addAnyway,
          permission: { checkIfNeedShowPaymentAlert: false },
        };
      case CODES.CHECK_REQUIREMENTS_TIPS:
        return { ...requirements, message: asList(message), permission: { isCheckInAnyway: true } };
      case CODES.INACTIVE_ACCOUNT:
        return { ...requirements, message, permission: { isAddAnyway: true } };
    }
    // A lost connection restricts nobody, and must not lead past a restriction.
    const isRefused = this.reader === 'scan' && code !== NOT_ANSWERED;
    return isRefused ? { message, text: addAnyway, permission: { isAddAnyway: true } } : undefined;
  }

  protected offerOtherWays(message: string, studentId: string) {
    const { texts } = this;
    const { editAttendance, addParticipant } = Routes.app[this.area];
    const { sessionId, networkId } = this.params;
    const leaveFor = (route: typeof editAttendance | typeof addParticipant, params: object) => () => {
      this.getReady();
      NavigationService.navigateToPage(route, params);
    };
    const search: AddParticipantNavParams = { ...this.params, tab: 1, studentId };
    showAlert('', message, [
      { text: t(`${texts}.CheckInByName`), onPress: leaveFor(editAttendance, { sessionId, networkId }) },
      { text: t(`${texts}.AddAnotherWay`), onPress: leaveFor(addParticipant, search) },
      { text: t(`${texts}.Cancel`), style: 'cancel', onPress: this.getReady },
    ]);
  }
}

export function sessionCheckInScreen(area: SessionArea, reader: 'scan' | 'swipe') {
  const slice = sessionCheckInSlice(area, reader === 'scan' ? 'scanCheckIn' : 'swipeCardCheckIn');
  class SessionCheckIn extends SessionCheckInPage {
    protected readonly area = area;
    protected readonly reader = reader;
    protected readonly slice = slice;
  }
  return connectScreen(slice, SessionCheckIn);
}
