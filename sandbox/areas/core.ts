import { PRIMARY_COLOR, SECONDARY_COLOR } from '../../src/core/AppValues';
import type { HubAccess } from '../../src/core/session/CommonService';
import type { MemberExtraInfo, UserColors } from '../../src/core/splash/splash';
import type { LeftSideBarVm, TeamRow } from '../../src/ui/sideBar/actions';
import { memberSession } from '../memberSession';
import { get, page, post, rawJson } from '../router';
import {
  activePlacesOf,
  nameOf,
  networkHeader,
  networksOf,
  pendingRequestCount,
  placeOf,
  school,
  unreadMessageCount,
} from '../school';
import type { Network } from '../school/records';
import { screenView } from '../screenView';
import { endSession, openHub, renewSession } from '../sessions';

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
    const record = input.grantType === 'refresh_token' ? renewSession(String(input.refreshToken)) : null;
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
    colorsOf(input.networkId ? school.networks.get(input.networkId) : member ? networksOf(member)[0] : undefined),
  ),

  get('/v3/me/retrieveSession', context => memberSession(context.requireMember(), context.session!)),

  get('/v4/me/registerappsubscription', context => void context.requireMember()),
  /** The last call of a sign-out. It works with a token that has run out too. */
  page('/v3/me/unregisterappsubscription', ({ request }) => {
    endSession(`${request.headers.authorization}`.replace('Bearer ', ''));
  }),

  get('/v3/me/generatesignalraccesstoken', (context): HubAccess => {
    const { id: userId } = context.requireMember();
    return { userId, ...openHub(context.session!) };
  }),

  get('/v3/me/leftsidebar', (context): LeftSideBarVm => {
    const member = context.requireMember();
    const networks = networksOf(member);
    const places = activePlacesOf(member.id).filter(place => place.isConfirmed);
    return {
      memberBasicInfo: { photo: member.photo, userName: nameOf(member) },
      enableConversation: true,
      enableOnlineChat: true,
      joinedNetowrks: networks.slice(0, SIDE_BAR_ROWS).map(networkHeader),
      joinedNetworksCount: networks.length,
      activeTeams: places.slice(0, SIDE_BAR_ROWS).map((place): TeamRow => {
        const team = school.teams.get(place.teamId);
        return { teamId: team.id, teamName: team.name, teamLogo: team.logo, sportName: placeOf(team).sport.name };
      }),
      activeTeamsCount: places.length,
    };
  }),
];
