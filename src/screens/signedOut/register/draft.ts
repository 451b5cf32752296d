import type { Choices } from '../registerDetail/choices';
import type { NetworkItem } from '../schools';
import type { RegisterVm } from './service';

export interface RegisterDraft {
  userInfo: { firstName: string; lastName: string; email: string; password: string };
  vm: RegisterVm;
  matchedNetworkList: NetworkItem[];
  /** The second step as it was left for a look back at the first; the school's form may have been on its way. */
  left?: { school: NetworkItem; matchedNetworkList: NetworkItem[]; vm?: RegisterVm; choices: Choices };
}

let draft: RegisterDraft | undefined;

/** What the first step hands to the second. It holds a password, so it goes through no route and no store. */
export const registerDraft = {
  get: () => draft,
  set: (next?: RegisterDraft) => {
    draft = next;
  },
};
