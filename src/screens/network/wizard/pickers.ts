/*
 * Works out from the wizard's state which pickers to show and what each one offers, and ties each
 * level to the operation that loads its list. The choices go into the request through `loadList`,
 * and `listRunOf` returns its run only as long as those choices still hold. `pickersOf` reads its
 * entries through that function, so a list for earlier choices counts as not loaded.
 */
import { WAITLIST_DEFAULT_ID } from '@/core/AppConstants';
import type { AppThunk, ExecutedAction } from '@/core/store/slice';
import { t } from '@/i18n';
import { currentRunOf, globalNavigationWizard, type WizardOperation, type WizardState } from './actions';
import { type Choices, LEVELS, type Level } from './levels';
import type { Mode } from './modes';
import type { Division, DivisionList, Entry } from './service';

const { actions } = globalNavigationWizard;
const texts = 'screens.network.globalNavigationWizard';

/** The operation that loads the list for each level's picker. */
const LISTS: Record<Level, { operation: WizardOperation; load: (choices: Choices, isCreate: boolean) => AppThunk }> = {
  networkId: { operation: 'getNetworkList', load: () => actions.getNetworkListAsync() },
  sportId: {
    operation: 'getSportList',
    // `isCreate` decides which path the service asks for sports. It isn't among the recorded
    // arguments, so only `networkId` decides whether the run is current.
    load: ({ networkId }, isCreate) => actions.getSportListAsync(networkId, isCreate),
  },
  leagueId: {
    operation: 'getLeagueList',
    load: ({ networkId, sportId }) => actions.getLeagueListAsync(networkId, sportId),
  },
  divisionId: { operation: 'getDivisionList', load: ({ leagueId }) => actions.getDivisionListAsync(leagueId) },
  teamId: {
    operation: 'getTeamList',
    // `divisionId` can also be `WAITLIST_DEFAULT_ID`. The service then asks for the teams on the
    // league's waitlist.
    load: ({ leagueId, divisionId }) => actions.getTeamListAsync(leagueId, divisionId),
  },
};

/**
 * Passes on the choices as they are, even `NONE`, so the levels above must be chosen first.
 */
export const loadList = (level: Level, { choices }: WizardState, isCreate: boolean) =>
  LISTS[level].load(choices, isCreate);

export const listRunOf = (level: Level, state: WizardState): ExecutedAction | undefined =>
  currentRunOf(LISTS[level].operation, state);

/** Returns the levels to choose in a mode. Without a mode, the pickers end at the division, and there is no button. */
export const levelsOf = (mode?: Mode) => LEVELS.slice(0, LEVELS.indexOf(mode?.last ?? 'divisionId') + 1);

interface PickerOfLevel {
  level: Level;
  prompt: string;
  entries?: Entry[] | null;
}

/** If a league has no divisions but a waitlist, the member chooses between the league and its waitlist. */
function divisionPicker(list: DivisionList | undefined, isCreate: boolean): PickerOfLevel[] {
  const level = 'divisionId';
  // This also covers a list that isn't loaded yet: the picker keeps its place but has no entries.
  if (!list?.isLeagueLevel) return [{ level, prompt: t(`${texts}.selectDivision`), entries: list?.divisionList }];
  // With neither divisions nor a waitlist there is nothing to choose, so the level gets no picker.
  if (!list.showWaitList) return [];
  const verb = isCreate ? 'createTeam' : 'selectTeam';
  const nameOf = ({ id, name, league }: Division) =>
    id === WAITLIST_DEFAULT_ID
      ? t(`${texts}.${verb}InWaitlist`, { waitListName: name })
      : t(`${texts}.${verb}InLeague`, { leagueName: league?.name });
  // The IDs stay the same and only the names change. With the league "Cup", its division `d3`
  // reads "Create team in league - Cup", but choosing it still yields `d3`.
  const entries = list.divisionList?.map(division => ({ id: division.id, name: nameOf(division) }));
  return [{ level, prompt: t(`${texts}.${verb}At`), entries }];
}

export function pickersOf(state: WizardState, mode?: Mode): PickerOfLevel[] {
  const dataOf = (level: Level) => listRunOf(level, state)?.data ?? undefined;
  const leagues = dataOf('leagueId');
  const pickers: PickerOfLevel[] = [
    { level: 'networkId', prompt: t(`${texts}.selectSchool`), entries: dataOf('networkId')?.networkList },
    { level: 'sportId', prompt: t(`${texts}.selectSport`), entries: dataOf('sportId') },
    {
      level: 'leagueId',
      prompt: t(`${texts}.selectLeague`),
      entries: mode && leagues ? mode.leaguesOf(leagues) : leagues,
    },
    ...divisionPicker(dataOf('divisionId'), mode?.button === 'createTeam'),
    { level: 'teamId', prompt: t(`${texts}.selectTeam`), entries: dataOf('teamId') },
  ];
  // Drops the levels after the mode's last one. For `joinFreeAgents`, which ends at `leagueId`,
  // three pickers remain.
  return pickers.filter(({ level }) => levelsOf(mode).includes(level));
}
