import { ENTITY_TYPE } from '@/core/AppConstants';
import { inputsOf, type SignUpInputs } from '../../shared/signUp/records';
import type { JoinFreeAgentsVm } from './actions';

export interface FreeAgentInputs extends SignUpInputs {
  requestMessage: string;
  /** Where the member is willing to play. */
  divisionIds: string[];
}

/** At first, all divisions are chosen. */
export const freeAgentInputs = (vm: JoinFreeAgentsVm): FreeAgentInputs => ({
  ...inputsOf(vm),
  requestMessage: '',
  divisionIds: divisionsOf(vm).map(({ id }) => id),
});

export const divisionsOf = ({ isLeagueLevel, willingPlayIn }: JoinFreeAgentsVm) =>
  isLeagueLevel ? [] : (willingPlayIn ?? []);

export const listingOf = (vm: JoinFreeAgentsVm, inputs: FreeAgentInputs, leagueId: string) => ({
  phone: vm.phone.show ? inputs.phone : '',
  carrier: inputs.carrierId,
  allowMessage: inputs.allowSmsMessage,
  email: inputs.email,
  sid: inputs.sid,
  requestMessage: inputs.requestMessage,
  acceptTerms: inputs.acceptTerms,
  leagueId,
  entityType: ENTITY_TYPE.LEAGUE,
  selectDivisions: divisionsOf(vm)
    .map(({ id }) => id)
    .filter(id => inputs.divisionIds.includes(id)),
});

export type JoinFreeAgentsRequest = ReturnType<typeof listingOf>;
