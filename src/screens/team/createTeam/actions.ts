import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { type Call, endpoint, get, post } from '@/core/api/endpoint';
import { sendOnce } from '@/core/api/sendOnce';
import { commonView } from '@/core/commonView';
import type { CreateTeamNavParams } from '@/core/navigation/pageParams';
import { SessionValues } from '@/core/session/SessionValues';
import { SID_STATE, sidHandlers, sidRequest } from '@/core/sidRequest';
import { defineSlice, emptySlice, operation, query } from '@/core/store/slice';
import { isSameId } from '@/core/utils';
import type { ActiveTeamList } from '../../shared/member/records';
import { MembersService } from '../../shared/member/service';
import type { SignUpVm } from '../../shared/signUp/records';
import type { DivisionOption } from '../DivisionRanking';
import type { CreateTeamVO } from './request';

/** A team color that the captain can rank, and the look of its swatch. */
export interface RankTeamColor {
  name: string;
  hexCode: string;
  blackFont: boolean;
  useImageBackground: boolean;
  backgroundImage?: string;
}

export interface CreateTeamVm extends SignUpVm {
  /** The league's label for the team's name. */
  promptFor: string;
  canEditTeamName: boolean;
  defaultTeamName?: string;
  showJerseyNumber?: boolean;
  showDivisionPreference?: boolean;
  divisionList?: DivisionOption[] | null;
  showRankTeamColor?: boolean;
  /** In the order with which the ranking begins. */
  rankTeamColorList?: RankTeamColor[] | null;
  teamColors?: { show: boolean; teamColorList?: { hexCode: string; nameText: string }[] | null };
}

export interface CreatedTeam {
  teamId: string;
  /** "TeamUnavailability" if the captain should now enter the times at which the team can't play. */
  redirectPageType?: string;
}

const getCreateTeamVM = endpoint((params: CreateTeamNavParams) => {
  const { leagueId: league, divisionId: division, quizResultId: quizresult, skipQuiz: skipquiz } = params;
  return get<CreateTeamVm>('/me/views/createteam', { league, division, quizresult, skipquiz });
});

/** If the reply was lost, look for the team before sending it again, so that it isn't created and paid for twice. */
function sendCreateTeam(vo: CreateTeamVO, onSuccess: OnSuccess<CreatedTeam>, onFailure: OnFailure) {
  const { leagueId, teamName } = vo;
  const send = post<CreatedTeam>('/v3/me/teams/create', vo);
  const find: Call<CreatedTeam | undefined> = (onFound, onFailed) => {
    const search = ({ activeTeams }: ActiveTeamList) =>
      onFound(activeTeams?.find(team => isSameId(team.leagueId, leagueId) && team.teamName === teamName.trim()));
    MembersService.getActiveTeams(SessionValues.get('userId') ?? '', -1, search, onFailed);
  };
  sendOnce(`createTeam ${leagueId}`, teamName, send, find, onSuccess, onFailure);
}

const KEY = 'screens.league.createTeam';

export const createTeam = defineSlice(
  KEY,
  { ...emptySlice<CreateTeamVm>(), ...SID_STATE },
  {
    loadScreenView: commonView(),
    getVM: query(getCreateTeamVM, {
      skipsAccountCheck: true,
      done: (state, { data }) => ({ ...state, viewModel: data }),
    }),
    createTeam: operation(sendCreateTeam),
    sendSidRequest: sidRequest(),
  },
  sidHandlers(KEY),
);
