import { CALL_UP_APP_TYPE } from '../AppConstants';
import type { InTeam } from '../navigation/pageParams';
import { type RouteName, Routes } from '../navigation/Routes';

/** The data of a link that opens a screen, for the screen's `callUpHandlers`. All values from the link are texts. */
export interface CallUpParam {
  fromVoruDeVuz: true;
  callUpType: number;
  [field: string]: any;
}

export interface CallUp {
  callUpParam: CallUpParam;
  route: RouteName;
  /** The link signs a member in. All open pages close, and the sign-in page opens. */
  signsIn?: boolean;
  /** Further parameters with which the screen opens. */
  navParams?: Record<string, string | undefined>;
}

type Query = Record<string, string | undefined>;
interface LinkKind {
  required: string[];
  fields?: (query: Query) => Query;
  navParams?: (query: Query) => Query;
  route: RouteName;
  signsIn?: boolean;
}

const { app } = Routes;

const KINDS: Record<number, LinkKind> = {
  [CALL_UP_APP_TYPE.REVIEW_FROM]: { required: [], route: app.me.pendingRequests },
  [CALL_UP_APP_TYPE.FILL_FORM]: {
    required: ['teamId'],
    fields: ({ teamId }) => ({ teamId }),
    navParams: ({ teamId }): Partial<InTeam> => ({ teamId }),
    route: app.team.teamForms,
  },
  [CALL_UP_APP_TYPE.MAKE_PAYMENT]: {
    required: ['complete', 'orderid'],
    fields: ({ orderid, complete }) => ({ orderId: orderid, complete }),
    route: app.me.makePayment,
  },
  [CALL_UP_APP_TYPE.SSO_LOGIN]: {
    required: ['semail', 'sexpiration'],
    fields: ({ semail, sexpiration, stoken }) => ({ email: semail, expiration: sexpiration, token: stoken }),
    route: app.login,
    signsIn: true,
  },
  [CALL_UP_APP_TYPE.EMAIL_LOGIN]: {
    required: ['email', 'expiration'],
    fields: ({ email, expiration, token }) => ({ email, expiration, token }),
    route: app.login,
    signsIn: true,
  },
  [CALL_UP_APP_TYPE.ACTIVATE_ACCOUNT]: {
    required: ['AID', 'MemberID'],
    fields: ({ AID, Expiration, token, MemberID }) => ({ aid: AID, expiration: Expiration, token, memberId: MemberID }),
    route: app.login,
    signsIn: true,
  },
};

function queryOf(url: string): Query {
  const [address = ''] = url.split('#');
  const start = address.indexOf('?');
  return start < 0 ? {} : Object.fromEntries(new URLSearchParams(address.slice(start + 1)));
}

/** Reads a link. Returns undefined if its `voruDeVuz` code is unknown, or if a required field is missing. */
export function readCallUp(url: string): CallUp | undefined {
  const query = queryOf(url);
  const callUpType = Number(query.voruDeVuz);
  const kind = KINDS[callUpType];
  if (!kind?.required.every(key => query[key])) return undefined;
  return {
    callUpParam: { fromVoruDeVuz: true, callUpType, ...kind.fields?.(query) },
    navParams: kind.navParams?.(query),
    route: kind.route,
    signsIn: kind.signsIn,
  };
}
