import { REQUEST_TYPE } from '@/core/AppConstants';
import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { endpoint, get, post } from '@/core/api/endpoint';
import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, operation, query, type SliceState } from '@/core/store/slice';
import { invitationRefused } from '../../shared/broadcasts';
import { MembersService } from '../../shared/member/service';

/** One of `REQUEST_TYPE`. */
type RequestType = number;

export interface PendingRequest {
  id: string;
  type: RequestType;
  /** The team, or the form that waits for a review. */
  mainEntityId: string;
  mainEntityLogo?: string;
  mainEntityName?: string;
  /** The request of a team or a player, in a sentence. */
  message?: string;
  requestDate?: string;
  /** The member who has filled in the form. */
  requestMemberLogo?: string;
  requestMemberName?: string;
  isRequired?: boolean;
  viewed?: boolean;
}

export interface PendingRequestGroup {
  type: RequestType;
  subject?: string | null;
  items?: PendingRequest[] | null;
}

/** The web page on which a form is shown and answered. */
export interface FormPage {
  url?: string;
}

export interface PendingRequestList {
  requestList?: PendingRequestGroup[] | null;
}
type State = SliceState<PendingRequestList>;
type Send = (request: PendingRequest, onSuccess: OnSuccess, onFailure: OnFailure) => void;

const { TEAM_MEMBER_REQUEST, TEAM_MEMBER_INVITATION, FORM_REVIEW_REQUEST } = REQUEST_TYPE;

const getPendingRequests = endpoint(() => get<PendingRequestList | null>('/v3/me/newpendingrequests', {}));

const answerPlayer = (answer: 'accept' | 'reject'): Send =>
  endpoint(({ id }) => post(`/me/teamrequests/${encodeURIComponent(id)}/${answer}`, {}));
const answerForm = <Reply>(answer: 'review' | 'ignore') =>
  endpoint(({ mainEntityId: id, type: requestType }: PendingRequest) =>
    post<Reply>(`/v3/me/${answer}formrequest`, { id, requestType }),
  );

/** The list itself accepts only requests of players. For invitations and forms, another page opens. */
const CONFIRM: Record<RequestType, Send> = { [TEAM_MEMBER_REQUEST]: answerPlayer('accept') };
const DENY: Record<RequestType, Send> = {
  [TEAM_MEMBER_REQUEST]: answerPlayer('reject'),
  [TEAM_MEMBER_INVITATION]: ({ id }, ...end) => MembersService.rejectTeamInvitation(id, ...end),
  [FORM_REVIEW_REQUEST]: answerForm('ignore'),
};

/** Tells the server which requests the member has seen. */
const updateRequestViewStatus = endpoint((seen: PendingRequest[]) => {
  const list = seen.map(({ id, type: requestType }) => ({ id, requestType }));
  return post('/me/updaterequestviewstatus', { ...list });
});

/** Removes an answered request, and its group if that is empty then. */
function remove(state: State, id: string, type: RequestType): State {
  const requestList = state.viewModel?.requestList
    ?.map(group => ({ ...group, items: group.items?.filter(item => item.id !== id || item.type !== type) }))
    .filter(({ items }) => items?.length);
  return { ...state, viewModel: { ...state.viewModel, requestList } };
}

const answer = (sends: Record<RequestType, Send>) =>
  operation((request: PendingRequest, ...end: [OnSuccess, OnFailure]) => sends[request.type]!(request, ...end), {
    target: ({ id, type }) => `${type}-${id}`,
    args: ({ id, type: requestType }) => ({ id, requestType }),
    done: (state: State, { start }) => remove(state, start.id, start.requestType),
  });

export const pendingRequests = defineSlice(
  'screens.me.pendingRequests',
  emptySlice<PendingRequestList>(),
  {
    loadScreenView: commonView(),
    getPendingRequests: query(getPendingRequests, { done: (state, { data }) => ({ ...state, viewModel: data ?? {} }) }),
    confirmRequest: answer(CONFIRM),
    denyRequest: answer(DENY),
    /** Loads the address of the form's page. The request stays in the list until the form is answered there. */
    openForm: operation(answerForm<FormPage>('review'), {
      isQuery: true,
      target: ({ id, type }) => `${type}-${id}`,
    }),
    updateRequestViewStatus: operation(updateRequestViewStatus, { isQuery: true }),
  },
  {
    ...invitationRefused.handler((state: State, { invitationId }) =>
      remove(state, invitationId, TEAM_MEMBER_INVITATION),
    ),
  },
);
