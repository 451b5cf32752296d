import type { LinksVm } from '../../src/screens/network/links/actions';
import { DEMO_SCHOOL_ID, db } from '../db';
import type { Network } from '../db/records';
import { type Context, post } from '../router';
import { screenView } from '../screenView';

/** The pages with the links for staff and officials. */

const linksOf = ({ id, name, enableSwipeCard }: Network, schoolIds: string[]): LinksVm => ({
  network: { id, name },
  showSwitchNetwork: schoolIds.length > 1,
  enableSwipeCard,
});

export const isStaffOrOfficial = (context: Context, networkId: string): boolean =>
  context.isStaff(networkId) || !!context.member?.officialOf.includes(networkId);

export const schoolLinks = [
  post('/v3/views/mobile/network/adminlinks', context => {
    const { staffOf } = context.requireMember();
    const networkId = context.input.entityId || (staffOf[0] ?? DEMO_SCHOOL_ID);
    context.requireStaff(networkId);
    return screenView<{ adminLinksVm: LinksVm }>(context, {
      adminLinksVm: linksOf(db.networks.get(networkId), staffOf),
    });
  }),
  post('/v3/views/mobile/network/checkinlinks', context => {
    const { officialOf } = context.requireMember();
    const network = db.networks.get(context.input.entityId || (officialOf[0] ?? DEMO_SCHOOL_ID));
    return screenView<{ checkInLinksVm: LinksVm }>(context, {
      checkInLinksVm: { ...linksOf(network, officialOf), isOfficialCanEdit: isStaffOrOfficial(context, network.id) },
    });
  }),
];
