import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, query, type SliceState } from '@/core/store/slice';
import { choose } from '@/ui/components/picker/cascade';
import { type Choices, LEVELS, type Level, NONE } from './levels';
import { GlobalNavigationWizardService as Service } from './service';

export interface WizardState extends SliceState {
  choices: Choices;
}

const key = 'screens.network.globalNavigationWizard';
const CASCADE = LEVELS.map(choice => ({ choice }));

/**
 * The lists and the result of the check have no fields of their own in the state. `currentRunOf` reads them from the
 * records of their operations, as long as they belong to the current choices.
 */
export const globalNavigationWizard = defineSlice(
  key,
  {
    ...emptySlice(),
    choices: Object.fromEntries(LEVELS.map(level => [level, NONE])) as Choices,
  } as WizardState,
  {
    loadScreenView: commonView(),
    getNetworkList: query(Service.getNetworkList),
    getSportList: query(Service.getSportList, { args: networkId => ({ networkId }) }),
    getLeagueList: query(Service.getLeagueList, { args: (networkId, sportId) => ({ networkId, sportId }) }),
    getDivisionList: query(Service.getDivisionList, { args: leagueId => ({ leagueId }) }),
    getTeamList: query(Service.getTeamList, { args: (leagueId, divisionId) => ({ leagueId, divisionId }) }),
    getEntityDetail: query(Service.getEntityDetail),
    detectCanCreateTeam: query(Service.canCreateTeam, { args: (leagueId, divisionId) => ({ leagueId, divisionId }) }),
    detectCanJoinTeam: query(Service.canJoinTeam, { args: teamId => ({ teamId }) }),
    detectCanJoinFreeAgents: query(Service.canJoinAsFreeAgent, { args: leagueId => ({ leagueId }) }),
  },
  {
    [`${key}.choose`]: (state, { level, value }) => ({
      ...state,
      choices: choose(CASCADE, state.choices, level, value, NONE).choices,
    }),
    [`${key}.preset`]: (state, { choices }) => ({ ...state, choices: { ...state.choices, ...choices } }),
  },
);

/** The user has chosen a value in a picker. This resets the choices below it. */
export const chooseLevel = (level: Level, value: string) => ({ type: `${key}.choose`, level, value });

/** Makes several choices that belong together. This resets no other choice. */
export const preset = (choices: Partial<Choices>) => ({ type: `${key}.preset`, choices });

export type WizardOperation = keyof typeof globalNavigationWizard.types;

/** Returns the newest run of an operation, or undefined if the choices that it was sent with have changed. */
export function currentRunOf(operation: WizardOperation, { executedActions, choices }: WizardState) {
  const record = executedActions[globalNavigationWizard.types[operation]];
  const isCurrent = LEVELS.every(level => !record || !(level in record) || record[level] === choices[level]);
  return isCurrent ? record : undefined;
}
