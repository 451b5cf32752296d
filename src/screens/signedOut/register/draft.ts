import type { Choices } from '../registerDetail/choices';
import type { NetworkItem } from '../schools';
import type { RegisterVm } from './service';

export interface RegisterDraft {
  userInfo: { firstName: string; lastName: string; email: string; password: string };
  vm: RegisterVm;
  matchedNetworkList: NetworkItem[];
  /** The second step, as the user left it to return to the first one. `vm` is missing if the form was still loading. */
  secondStep?: { school: NetworkItem; matchedNetworkList: NetworkItem[]; vm?: RegisterVm; choices: Choices };
}

let draft: RegisterDraft | undefined;

/** The data that the first step gives to the second. Not in the route or the store, because it contains a password. */
export const registerDraft = {
  get: () => draft,
  set: (next?: RegisterDraft) => {
    draft = next;
  },
};
