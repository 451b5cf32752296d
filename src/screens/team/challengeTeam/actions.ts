import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { type Call, sendOnce } from '@/core/api/sendOnce';
import type { BroadcastData } from '@/core/store/broadcast';
import { defineSlice, emptySlice, operation, query } from '@/core/store/slice';
import { isSameId } from '@/core/utils';
import { challengeAnswered, challengeSent } from '../../shared/broadcasts';
import type { TeamInfoViewModel } from '../records';
import { TeamDefaultService } from '../service';

type Id = string | number;

export interface ChallengeVO {
  initiatorTeamName: string;
  acceptorTeamName: string;
  /** When the challenging team can play, and how to reach it. */
  availabilityInfo?: string | null;
  contactInfo?: string | null;
  initiatorCaptainId: string;
}

export interface ChallengeView {
  viewModel: ChallengeVO;
}

export interface SendChallengeRequestVO {
  initiatorTeamId: Id;
  acceptorTeamId: Id;
  availabilityInfo: string;
  contactInfo: string;
}

export type HandleChallengeRequestVO = BroadcastData<typeof challengeAnswered>;

const prefix = 'screens.team.challengeTeam';
const INITIAL_STATE = emptySlice<ChallengeVO>();
type State = typeof INITIAL_STATE;
type OnView = OnSuccess<ChallengeView>;

const takeView = (state: State, { data: { viewModel } }: { data: ChallengeView }): State => ({
  ...state,
  viewModel,
});

/** A challenge that arrived although its answer was lost is not sent a second time. */
function sendChallenge(vo: SendChallengeRequestVO, onSuccess: OnSuccess<Id>, onFailure: OnFailure) {
  const { initiatorTeamId, acceptorTeamId, availabilityInfo } = vo;
  const send: Call<Id> = (...callbacks) => ApiService.post('/v3/teams/sendchallengerequest', { ...vo }, ...callbacks);
  const find: Call<Id | undefined> = (onFound, onFailed) => {
    const search = ({ viewModel }: { viewModel: TeamInfoViewModel }) =>
      onFound(viewModel.challengeInitiateList?.find(sent => isSameId(sent.acceptorTeamId, acceptorTeamId))?.id);
    TeamDefaultService.loadViewModel(String(initiatorTeamId), 'info', search, onFailed);
  };
  sendOnce(`challenge ${initiatorTeamId} ${acceptorTeamId}`, availabilityInfo, send, find, onSuccess, onFailure);
}

/** Where the reply was lost, a challenge that no longer waits has been answered. */
function answerChallenge(vo: HandleChallengeRequestVO, ownTeamId: Id, onSuccess: OnSuccess, onFailure: OnFailure) {
  const send: Call<unknown> = (...callbacks) =>
    ApiService.post('/v3/teams/handlechallengerequest', { ...vo }, ...callbacks);
  const find: Call<unknown> = (onFound, onFailed) => {
    const search = ({ viewModel }: { viewModel: TeamInfoViewModel }) => {
      const waiting = vo.type ? viewModel.challengeInitiateList : viewModel.challengeRequestList;
      onFound((waiting ?? []).every(({ id }) => !isSameId(id, vo.challengeId)));
    };
    TeamDefaultService.loadViewModel(String(ownTeamId), 'info', search, onFailed);
  };
  sendOnce(`answer ${vo.challengeId}`, vo.action, send, find, onSuccess, onFailure);
}

export const challengeTeam = defineSlice(
  prefix,
  INITIAL_STATE,
  {
    loadInitialChallengeView: query(
      (
        entityId: Id,
        entityType: string,
        initiatorTeamId: Id,
        acceptorTeamId: Id,
        onSuccess: OnView,
        onFailure: OnFailure,
      ) => {
        const body = { entityId, entityType, initiatorTeamId, acceptorTeamId };
        ApiService.post('/v3/views/mobile/teams/initialchallengeteam', body, onSuccess, onFailure);
      },
      { done: takeView },
    ),
    loadChallengeRequestView: query(
      (entityId: Id, entityType: string, challengeId: Id, onSuccess: OnView, onFailure: OnFailure) => {
        const body = { entityId, entityType, challengeId };
        ApiService.post('/v3/views/mobile/teams/getchallengeteam', body, onSuccess, onFailure);
      },
      { done: takeView },
    ),
    handleChallengeRequest: operation(answerChallenge, {
      args: vo => ({ vo }),
      broadcast: ({ start }) => challengeAnswered(start.vo),
    }),
    sendChallengeRequest: operation(sendChallenge, {
      args: vo => ({ vo }),
      broadcast: ({ data: challengeId, start }) =>
        challengeSent({ challengeId, acceptorTeamId: start.vo.acceptorTeamId }),
    }),
  },
  {
    [`${prefix}.changeChallengeRequest`]: (state, { newData }) => ({
      ...state,
      viewModel: { ...state.viewModel!, ...newData },
    }),
  },
);

export const changeChallengeRequest = (newData: Partial<ChallengeVO>) => ({
  type: `${prefix}.changeChallengeRequest`,
  newData,
});
