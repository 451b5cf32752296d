import { PRIMARY_COLOR, SECONDARY_COLOR } from '../../src/core/AppValues';
import type { HubAccess } from '../../src/core/session/CommonService';
import type { MemberExtraInfo, UserColors } from '../../src/core/splash/splash';
import type { LeftSideBarVm, TeamRow } from '../../src/ui/sideBar/actions';
import { endSession, issueHubToken, refreshTokens } from '../authTokens';
import {
  activeRosterSpotsOf,
  db,
  hierarchyOf,
  nameOf,
  networkHeader,
  networksOf,
  pendingRequestCount,
  unreadMessageCount,
} from '../db';
import type { Network } from '../db/records';
import { get, post, publicGet, rawJson } from '../router';
import { screenView } from '../screenView';
import { signInReply } from '../signInReply';

const colorsOf = (network: Network | undefined): UserColors => ({
  mainNavig: network?.primaryColor ?? PRIMARY_COLOR,
  subNavig: network?.secondaryColor ?? SECONDARY_COLOR,
});

/** The side bar shows this many schools and teams before it offers "More". */
const SIDE_BAR_ROWS = 3;

export const core = [
  post('/v3/utils/loadapp', ({ origin }) => ({
    siteBase: origin,
    sponsorSiteBase: origin,
    isAppUnderReview: false,
  })),

  post('/OAuth/Token.ashx', ({ input }) => {
    const record = input.grantType === 'refresh_token' ? refreshTokens(String(input.refreshToken)) : null;
    if (!record) return rawJson({ error: 'invalid_grant' }, 400);
    const { accessToken, refreshToken, tokenType, expiresIn } = record;
    return rawJson({
      access_token: accessToken,
      refresh_token: refreshToken,
      token_type: tokenType,
      expires_in: expiresIn,
    });
  }),

  post('/v3/views/mobile/common/default', context => screenView(context)),

  post('/v3/views/mobile/members/memberextrainfo', (context): MemberExtraInfo => {
    const member = context.requireMember();
    const primary = networksOf(member)[0];
    return {
      colorObject: colorsOf(primary),
      memberNewMessageRequestObject: {
        messageCount: unreadMessageCount(member.id),
        requestCount: pendingRequestCount(member.id),
      },
      isPrimaryNetworkWidgetEnabled: !!primary?.isUseNetworkWidgetEnabled,
      isPrimaryNetworkMadnessEnabled: !!primary?.isMadnessEnabled,
      primaryNetworkId: primary?.id ?? '',
    };
  }),

  get('/v3/me/usercolor', ({ input, member }) =>
    colorsOf(input.networkId ? db.networks.get(input.networkId) : member ? networksOf(member)[0] : undefined),
  ),

  get('/v3/me/retrieveSession', context => signInReply(context.requireMember(), context.session!)),

  get('/v4/me/registerappsubscription', context => void context.requireMember()),
  /** The last call of a sign-out. The route is public, so that an expired token works too. */
  publicGet('/v3/me/unregisterappsubscription', ({ request }) => {
    endSession(`${request.headers.authorization}`.replace('Bearer ', ''));
  }),

  get('/v3/me/generatesignalraccesstoken', (context): HubAccess => {
    const { id: userId } = context.requireMember();
    return { userId, ...issueHubToken(context.session!) };
  }),

  get('/v3/me/leftsidebar', (context): LeftSideBarVm => {
    const member = context.requireMember();
    const networks = networksOf(member);
    const places = activeRosterSpotsOf(member.id).filter(place => place.isConfirmed);
    return {
      memberBasicInfo: { photo: member.photo, userName: nameOf(member) },
      enableConversation: true,
      enableOnlineChat: true,
      joinedNetowrks: networks.slice(0, SIDE_BAR_ROWS).map(networkHeader),
      joinedNetworksCount: networks.length,
      activeTeams: places.slice(0, SIDE_BAR_ROWS).map((place): TeamRow => {
        const team = db.teams.get(place.teamId);
        return { teamId: team.id, teamName: team.name, teamLogo: team.logo, sportName: hierarchyOf(team).sport.name };
      }),
      activeTeamsCount: places.length,
    };
  }),
];
