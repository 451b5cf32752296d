import { WAITLIST_DEFAULT_ID } from '@/core/AppConstants';
import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { endpoint, get, post } from '@/core/api/endpoint';
import type { ReturnValueOutVo } from '@/core/api/ReturnValueOutVo';
import type { Choices } from './levels';

export interface Entry {
  id: string;
  name: string;
}

export interface WizardLeagueItem extends Entry {
  /** An index in `LEAGUE_STATUS` (see `modes.ts`). */
  status: number;
  allowFreeAgent: boolean;
  chargeTeam: boolean;
  teamPaymentAmount: number;
  chargePlayer: boolean;
  playerPaymentAmount: number;
  freeAgentFeeAmount: number;
}

export interface Division extends Entry {
  league?: { name?: string };
}

export interface DivisionList {
  divisionList: Division[] | null;
  /** Teams join the league itself. Its divisions are internal, so members don't see them. */
  isLeagueLevel: boolean;
  showWaitList: boolean;
  defaultDivisionId: string;
}

export interface LeagueLevelInfo {
  name: string;
  isDivisionLevel: boolean;
  allowWaitList: boolean;
  waitlistAlias: string;
  defaultDivisionId: string;
}

type Place = 'network' | 'sport' | 'league' | 'division';
/** A member, a sport, a league, a division or a team, with the levels above it. */
export type Entity = { id: string } & Partial<Record<Place, { id?: string } | null>>;

const enc = encodeURIComponent;

export const GlobalNavigationWizardService = {
  /** Gets the member's schools, and the ID of the member's own school, which is chosen first. */
  getNetworkList(onSuccess: OnSuccess<{ networkList: Entry[] | null; initNetworkId: string }>, onFailure: OnFailure) {
    const askForOwn = (networkList: Entry[] | null) =>
      get<Entity>('/me', {})(me => onSuccess({ networkList, initNetworkId: me?.network?.id ?? '' }), onFailure);
    get('/me/networks', {})(askForOwn, onFailure);
  },

  getSportList: endpoint((networkId: string, forCreateTeam: boolean) => {
    const path = forCreateTeam
      ? `/me/sports/open?network=${enc(networkId)}`
      : `/networks/${enc(networkId)}/sports/search?q=`;
    return get<Entry[] | null>(path, {});
  }),

  getLeagueList: endpoint((networkId: string, sportId: string) =>
    get<WizardLeagueItem[] | null>(`/v2/networks/${enc(networkId)}/sports/${enc(sportId)}/leagues`, {}),
  ),

  /** Gets the league's divisions. If the league has a waitlist, it is the last entry. */
  getDivisionList(leagueId: string, onSuccess: OnSuccess<DivisionList>, onFailure: OnFailure) {
    const askForLevel = (divisions: Division[] | null) =>
      get<LeagueLevelInfo>(`/v3/leagues/${enc(leagueId)}`, {})(
        ({ name, isDivisionLevel, allowWaitList, waitlistAlias, defaultDivisionId }) => {
          const waitlist = { id: WAITLIST_DEFAULT_ID, name: waitlistAlias, league: { name } };
          onSuccess({
            divisionList: allowWaitList ? [...(divisions ?? []), waitlist] : divisions,
            isLeagueLevel: !isDivisionLevel,
            showWaitList: allowWaitList,
            defaultDivisionId,
          });
        },
        onFailure,
      );
    get(`/leagues/${enc(leagueId)}/divisions`, {})(askForLevel, onFailure);
  },

  getTeamList: endpoint((leagueId: string, divisionId: string) => {
    const isWaitlist = divisionId === WAITLIST_DEFAULT_ID;
    const path = isWaitlist ? `/leagues/${enc(leagueId)}/waitlist` : `/divisions/${enc(divisionId)}/teams`;
    return get<Entry[] | null>(path, {});
  }),

  canCreateTeam: endpoint((leagueId: string, divisionId: string) =>
    get<ReturnValueOutVo>(`/me/teams/cancreate?league=${enc(leagueId)}&division=${enc(divisionId)}`, {}),
  ),

  canJoinTeam: endpoint((teamId: string) => get<ReturnValueOutVo>(`/v3/me/teams/${enc(teamId)}/canjoin`, {})),

  canJoinAsFreeAgent: endpoint((leagueId: string) =>
    post<ReturnValueOutVo>('/v3/leagues/canjoinasfreeagent', { leagueId }),
  ),

  /** Gets the choices that lead to a sport, a league, a division or a team. */
  getEntityDetail(
    entityType: Exclude<Place, 'network'> | 'team',
    entityId: string,
    onSuccess: OnSuccess<Partial<Choices>>,
    onFailure: OnFailure,
  ) {
    const toChoices = ({ id, network, sport, league, division }: Entity) => {
      const choices: Partial<Choices> = {
        networkId: network?.id,
        sportId: sport?.id,
        leagueId: league?.id,
        // A team without a division is on the league's waitlist.
        divisionId: division?.id || (entityType === 'team' ? WAITLIST_DEFAULT_ID : undefined),
        [`${entityType}Id`]: id,
      };
      onSuccess(Object.fromEntries(Object.entries(choices).filter(([, chosen]) => chosen)));
    };
    get(`/${entityType}s/${enc(entityId)}`, {})(toChoices, onFailure);
  },
};
