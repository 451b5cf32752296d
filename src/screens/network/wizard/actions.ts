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
 * The lists and the check are the records of the operations that asked for them: `answerTo` gives them as long as
 * they belong to what is chosen.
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

/** A choice in a picker: the choices below it are open again. */
export const chooseLevel = (level: Level, value: string) => ({ type: `${key}.choose`, level, value });

/** Choices that belong together. */
export const preset = (choices: Partial<Choices>) => ({ type: `${key}.preset`, choices });

export type WizardOperation = keyof typeof globalNavigationWizard.types;

/** The newest run of an operation, as long as what it was asked about is still chosen. */
export function answerTo(operation: WizardOperation, { executedActions, choices }: WizardState) {
  const record = executedActions[globalNavigationWizard.types[operation]];
  const isCurrent = LEVELS.every(level => !record || !(level in record) || record[level] === choices[level]);
  return isCurrent ? record : undefined;
}
