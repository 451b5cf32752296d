import { CODES, USER_GUEST } from '../../src/core/AppConstants';
import type { GuestReply } from '../../src/core/session/session';
import type { LoginReply, LoginView } from '../../src/screens/signedOut/login/actions';
import type { NetworkItem } from '../../src/screens/signedOut/schools';
import { issueTokens } from '../authTokens';
import { DEMO_PASSWORD, db, memberByEmail } from '../db';
import type { Member, Network } from '../db/records';
import { mailNewPasswordLink, mailSignInLink, redeemLink } from '../mails';
import { isPassword } from '../passwords';
import { ApiError, post } from '../router';
import { adFields, screenView } from '../screenView';
import { signInReply } from '../signInReply';

/** The `type` of a sign-in reply, if the app has to do something other than opening the member's home. */
const LOGIN_TYPE = { INACTIVE: 1, SINGLE_SIGN_ON: 2, SUPER_ADMIN: 3 };

/** A school's data for the sign-in, the registration and the school search. */
export const networkItem = (network: Network): NetworkItem => ({
  id: network.id,
  name: network.name,
  logo: network.logo,
  domains: network.domains,
  ssoEnabled: network.ssoEnabled,
  ssoUrl: network.ssoUrl,
  isSsoAllowGuests: network.isSsoAllowGuests,
  premiumAppInfo: {
    isAvailable: Boolean(network.ownApp),
    networkName: network.name,
    appName: network.ownApp ?? '',
    androidDownloadCustomAppLink: 'https://demo.test/android',
    iosDownloadCustomAppLink: 'https://demo.test/ios',
  },
});

function signIn(member: Member) {
  member.lastLogon = new Date();
  return signInReply(member);
}

/** The sandbox doesn't contact the vendors. One demo member has a vendor account, whose token is the demo password. */
function signInByVendor(token: unknown) {
  if (token !== DEMO_PASSWORD) throw new ApiError(CODES.ACCOUNT_NOT_EXIST, 'No account belongs to this sign-in.');
  return signIn(accountOf('member@demo.test'));
}

function accountOf(email: unknown): Member {
  const member = memberByEmail(email);
  if (!member) throw new ApiError(CODES.ACCOUNT_NOT_EXIST, 'No account uses this e-mail address.');
  return member;
}

export const members = [
  post('/v3/views/mobile/members/login', context => {
    const network = db.networks.find(context.input.networkId);
    return screenView<LoginView>(context, { network: network ? networkItem(network) : null });
  }),

  post('/v3/members/login', ({ input }): LoginReply => {
    const network = db.networks.find(input.schoolId);
    if (network?.ssoEnabled) return { type: LOGIN_TYPE.SINGLE_SIGN_ON, url: network.ssoUrl, ssoSchoolId: network.id };
    const member = accountOf(input.email);
    if (!isPassword(String(input.password), member.passwordHash)) throw new ApiError(1, 'The password is not right.');
    if (!member.isActivated) return { type: LOGIN_TYPE.INACTIVE };
    return { ...signIn(member), type: member.isSuperAdmin ? LOGIN_TYPE.SUPER_ADMIN : 0 };
  }),

  post('/v3/members/fblogin', ({ input }) => signInByVendor(input.accesstoken)),
  post('/v3/members/applelogin', ({ input }) => signInByVendor(input.idToken)),

  post('/v3/members/activate', ({ input }) =>
    signIn(redeemLink('activate', String(input.token), db.members.find(input.memberId))),
  ),

  post('/members/verifylogintoken', ({ input }) =>
    signIn(redeemLink('signIn', String(input.token), memberByEmail(input.email))),
  ),

  post('/v2/members/forgotpassword', ({ input }) => mailNewPasswordLink(accountOf(input.email))),

  post('/members/sendloginlink', ({ input }) => mailSignInLink(accountOf(input.email))),

  post('/v3/members/loginasguest', ({ input }): GuestReply => {
    const network = db.networks.get(input.networkId);
    if (network.publicViewable < 1) throw new ApiError(CODES.ACCESS_VIOLATION, 'This school admits members only.');
    return {
      ...adFields(null),
      userId: USER_GUEST,
      authorization: issueTokens({ member: null, guestNetworkId: network.id }),
      networkId: network.id,
      publicViewable: network.publicViewable,
    };
  }),
];
