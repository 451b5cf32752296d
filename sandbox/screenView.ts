import type { AccountRequirements } from '../src/core/screens/accountRequirements';
import type { AdFields, PromotionalBanner } from '../src/core/session/session';
import type { ScreenViewFields } from '../src/core/store/screenTracking';
import { db, isAdFree, networksOf, today } from './db';
import type { Member, SchoolMembership } from './db/records';
import type { Context } from './router';

const isAdminInAnyNetwork = (member: Member | null) => !!member && (member.isSuperAdmin || member.staffOf.length > 0);

/** The ad settings in every sign-in reply and every screen's view. */
export const adFields = (member: Member | null): AdFields => ({
  showAds: !isAdminInAnyNetwork(member) && !isAdFree(member),
  isAdminInAnyNetwork: isAdminInAnyNetwork(member),
  adFreeSemesterFee: 4.99,
  // Without ads there is nothing to remove. Officials see a banner, and a build with an ad vendor shows ads.
  hideRemoveAdsLinkInAppOnly: !member?.officialOf.length && !process.env.APP_ADS_TYPE,
  promotionalBanner: null,
});

/** For analytics: network, type, gender, age, status, admin, graduation year, sport, season. */
function dimensionsOf(member: Member | null, guestNetworkId?: string): string[] {
  const guestNetwork = db.networks.find(guestNetworkId)?.name ?? '';
  if (!member) return [guestNetwork, 'guest', '', '', '', 'false', '', '', ''];
  return [
    networksOf(member)[0]?.name ?? '',
    'member',
    member.gender,
    String(today.diff(member.birthDate, 'year')),
    member.memberships[0]?.affiliation ?? '',
    String(isAdminInAnyNetwork(member)),
    String(member.gradYear),
    '',
    '',
  ];
}

/** A member who joined a school without filling in its form has to add some details later. */
export const needsDetails = ({ affiliation }: SchoolMembership) => !affiliation;

/** This waiver has a page of its own. All others are signed on one common page. */
export const SCHOOL_WAIVER = 'school';

export const unsignedWaiversOf = (member: Member | null) =>
  (member?.memberships ?? []).flatMap(membership =>
    (membership.unsignedWaivers ?? []).map(waiver => ({ membership, waiver })),
  );

/** A banner that invites the school's officials to a course. */
const promotionOf = (member: Member | null, origin: string): PromotionalBanner | null =>
  member?.officialOf.length
    ? {
        url: `${origin}/OfficialsCourse`,
        image: '/Images/Promotion/OFFICIALS-COURSE.png',
        title: 'Officials Course',
        openInBrowser: false,
      }
    : null;

/** Fields that every screen's view has. */
const viewFields = ({ member, session, origin }: Context): ScreenViewFields & AccountRequirements => ({
  analytics: { uid: member?.id ?? '', dimensions: dimensionsOf(member, session?.guestNetworkId) },
  ...adFields(member),
  promotionalBanner: promotionOf(member, origin),
  contentUrl: `${origin}/spa/portal/home`,
  appVideoUrl: '',
  isDeactivatedAccount: false,
  needCompleteInfo: member?.memberships.some(needsDetails) ?? false,
  needSignWaiver: unsignedWaiversOf(member).some(({ waiver }) => waiver !== SCHOOL_WAIVER),
  needShowSignWaiverPrompt: unsignedWaiversOf(member).some(({ waiver }) => waiver === SCHOOL_WAIVER),
  latestApps: null,
});

/** Adds the fields that every view has to a screen's data. `View` is the app's own type of that data. */
export const screenView = <View extends object = never>(context: Context, data = {} as NoInfer<View>) => ({
  ...viewFields(context),
  ...(data as NoInfer<View>),
});
