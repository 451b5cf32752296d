import { act, render } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { ApiService } from '../api/ApiService';
import { NavigationAction, NavigationService } from '../navigation/NavigationService';
import { Routes } from '../navigation/Routes';
import { type AlertRequest, mountHost } from '../prompts';
import { SessionActionTypes } from '../session/actionTypes';
import { StoreManager } from '../store/StoreManager';
import { defineSlice, emptySlice, operation, type ServiceCall } from '../store/slice';
import { AuthorizedScreen, PublicScreen } from './AccessScreen';
import { connectScreen } from './connectScreen';

const { app } = Routes;
const store = StoreManager.getStore();
const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
const reset = jest.spyOn(NavigationService, 'navigateByAction').mockImplementation(() => {});
const goBack = jest.spyOn(NavigationService, 'goBack').mockImplementation(() => {});
const alerts: AlertRequest[] = [];
const askToSignIn = jest.fn();
const announce = jest.fn();
mountHost('alert', { show: request => void alerts.push(request) });
mountHost('login', { show: askToSignIn });
mountHost('upgrade', { checkIfNeedUpgrade: announce });

let reply = (_data: object) => {};
const send: ServiceCall<[], object> = done => {
  reply = done;
};
const slice = defineSlice('test', emptySlice(), { send: operation(send) });
const done = jest.fn();

class Members extends AuthorizedScreen {
  routeName: string = app.me.memberships;
  actionHandlers = { [slice.types.send]: { done } };
  componentDidMount() {
    super.componentDidMount();
    this.dispatch(slice.actions.sendAsync());
  }
  render = () => null;
}
class Waiver extends Members {
  routeName: string = app.me.signWaiver;
}
class School extends PublicScreen {
  routeName = app.sport.self;
  viewableStage = 2;
  render = () => null;
}

const setUser = (userId?: string, publicViewable?: number) =>
  act(async () => {
    store.dispatch({ type: SessionActionTypes.LOGOUT_SUCCESS });
    if (userId) store.dispatch({ type: SessionActionTypes.VIEW_AS_GUEST, data: { userId, publicViewable } });
  });

let focus = () => {};
function show(Screen: typeof Members | typeof School) {
  const Page = connectScreen(slice, Screen);
  const navigation = {
    isFocused: () => true,
    addListener: (_event: string, listener: () => void) => {
      focus = listener;
      return () => {};
    },
  };
  const page = (
    <Provider store={store}>
      <Page navigation={navigation} />
    </Provider>
  );
  return render(page);
}

beforeEach(() => jest.clearAllMocks());

test('asks a guest to sign in when a member page opens and when it gets the focus again', async () => {
  await setUser('guest', 3);
  show(Members);
  expect(askToSignIn).toHaveBeenCalledTimes(1);
  await act(async () => store.dispatch(slice.actions.sendAsync()));
  expect(askToSignIn).toHaveBeenCalledTimes(1);
  askToSignIn.mock.calls[0][0]();
  expect(goBack).toHaveBeenCalled();
  act(() => focus());
  expect(askToSignIn).toHaveBeenCalledTimes(2);
});

test.each([
  [3, 0],
  [1, 1],
])('asks guests below level 2 to sign in on a page for level 2 (level: %s, questions: %s)', async (level, prompts) => {
  await setUser('guest', level);
  show(School);
  expect(askToSignIn).toHaveBeenCalledTimes(prompts);
});

test('opens the sign-in page when the user is signed out', async () => {
  await setUser('m1');
  show(School);
  expect(reset).not.toHaveBeenCalled();
  await setUser();
  expect(reset).toHaveBeenCalledWith(NavigationAction.RESET, app.self);
});

describe('account check', () => {
  beforeEach(async () => {
    await setUser('m1');
    jest.useFakeTimers();
  });
  afterEach(() => jest.useRealTimers());
  const answer = (data: object) =>
    act(async () => {
      reply(data);
      jest.advanceTimersByTime(200);
    });

  test.each([
    [{ needCompleteInfo: true, needSignWaiver: true }, app.me.completeInfo],
    [{ needSignWaiver: true, needShowSignWaiverPrompt: true }, app.me.signWaiver],
    [{ needShowSignWaiverPrompt: true }, app.me.signWaiverPrompt],
  ])('opens the required page first when the reply has %j', async (data, route) => {
    show(Members);
    await answer(data);
    expect(navigate.mock.calls).toEqual([[route]]);
    expect(done).not.toHaveBeenCalled();
  });

  test('runs the handler of the page that is required, and announces a newer version', async () => {
    show(Waiver);
    const iosApp = { latestVersion: '9.0', downloadLink: 'https://store.test' };
    await answer({ needSignWaiver: true, latestApps: { iosApp } });
    expect(navigate).not.toHaveBeenCalled();
    expect(done).toHaveBeenCalledTimes(1);
    expect(announce).toHaveBeenCalledWith('9.0', 'https://store.test');
  });

  test('lets a deactivated member only sign out, and asks again only if they are still signed in', async () => {
    show(Members);
    await answer({ isDeactivatedAccount: true });
    expect(done).not.toHaveBeenCalled();
    const signOut = async (endsSession: boolean) => {
      jest.spyOn(ApiService, 'get').mockImplementation((_path, _input, _onSuccess, onFailure) => {
        onFailure?.({ code: 7, message: 'No' });
        if (endsSession) store.dispatch({ type: SessionActionTypes.LOGOUT_SUCCESS, hasExpired: true });
      });
      const { buttons } = alerts.pop()!;
      expect(buttons).toHaveLength(1);
      buttons[0]!.onPress!();
      await act(() => jest.advanceTimersByTimeAsync(1));
    };
    await signOut(false);
    expect(alerts).toHaveLength(1);
    await signOut(true);
    expect(alerts).toEqual([]);
  });
});
