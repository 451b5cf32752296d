import type { LinksVm } from '../../src/screens/network/links/actions';
import { type Context, post } from '../router';
import { DEMO_SCHOOL_ID, school } from '../school';
import type { Network } from '../school/records';
import { screenView } from '../screenView';

/** The pages from which staff and officials go about their work. */

const linksOf = ({ id, name, enableSwipeCard }: Network, schoolIds: string[]): LinksVm => ({
  network: { id, name },
  showSwitchNetwork: schoolIds.length > 1,
  enableSwipeCard,
});

/** The staff of a school and its officials. */
export const worksAt = (context: Context, networkId: string): boolean =>
  context.isStaff(networkId) || !!context.member?.officialOf.includes(networkId);

export const schoolLinks = [
  post('/v3/views/mobile/network/adminlinks', context => {
    const { staffOf } = context.requireMember();
    const networkId = context.input.entityId || (staffOf[0] ?? DEMO_SCHOOL_ID);
    context.requireStaff(networkId);
    return screenView<{ adminLinksVm: LinksVm }>(context, {
      adminLinksVm: linksOf(school.networks.get(networkId), staffOf),
    });
  }),
  post('/v3/views/mobile/network/checkinlinks', context => {
    const { officialOf } = context.requireMember();
    const network = school.networks.get(context.input.entityId || (officialOf[0] ?? DEMO_SCHOOL_ID));
    return screenView<{ checkInLinksVm: LinksVm }>(context, {
      checkInLinksVm: { ...linksOf(network, officialOf), isOfficialCanEdit: worksAt(context, network.id) },
    });
  }),
];
