import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentType, isValidElement, type ReactElement, useState } from 'react';
import { Provider } from 'react-redux';
import type { UnknownAction } from 'redux';
import { USER_GUEST } from '@/core/AppConstants';
import type { ApiError } from '@/core/api/ApiError';
import { ApiService } from '@/core/api/ApiService';
import { type AlertRequest, mountHost } from '@/core/prompts';
import { VisibilityContext } from '@/core/screens/visibility';
import { LoginActionTypes, SessionActionTypes } from '@/core/session/actionTypes';
import { PAINT_TIME } from '@/core/store/autoRefetch';
import { StoreManager } from '@/core/store/StoreManager';

interface Call {
  path: string;
  input: any;
  succeed: (data?: unknown) => Promise<void>;
  fail: (code: number, more?: Partial<ApiError>) => Promise<void>;
}

/** The page's requests. The test replies to them when it wants to. */
export const calls: Call[] = [];
/** The alerts that the test hasn't answered yet. The newest is last. */
export const alerts: AlertRequest[] = [];

const recordCall = (path: string, input: any, onSuccess?: any, onFailure?: any) =>
  void calls.push({
    path,
    input,
    succeed: data => act(async () => onSuccess?.(data)),
    fail: (code, more) => act(async () => onFailure?.({ code, message: 'Refused', ...more })),
  });

const MEMBER = { type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm1' } };
/** Makes the user a guest of a school. `publicViewable` is the level up to which guests can see the school's pages. */
export const guest = (publicViewable: number) => ({
  type: SessionActionTypes.VIEW_AS_GUEST,
  data: { userId: USER_GUEST, publicViewable },
});

/** Opens a screen with its parameters, or any element. The user is a signed-in member, unless `visitor` is given. */
export async function openPage(
  Page: ComponentType<any> | ReactElement,
  navParams?: object,
  visitor: UnknownAction = MEMBER,
): Promise<void> {
  calls.length = 0;
  alerts.length = 0;
  jest.spyOn(ApiService, 'get').mockImplementation(recordCall);
  jest.spyOn(ApiService, 'post').mockImplementation(recordCall);
  jest
    .spyOn(ApiService, 'getWithOffline')
    .mockImplementation(async (path, input, ...ends) => recordCall(path, input, ends[0], ends[1]));
  for (const method of ['postFileToServer', 'postFileToMessageCenter'] as const) {
    jest
      .spyOn(ApiService, method)
      .mockImplementation(async (form, _width, _height, ...ends) => recordCall('upload', form, ...ends));
  }
  mountHost('alert', { show: request => void alerts.push(request) });
  const store = StoreManager.getStore();
  await act(async () => void store.dispatch(visitor));
  const page = isValidElement(Page) ? Page : <Page route={{ params: { navParams } }} />;
  render(<Provider store={store}>{page}</Provider>);
  // Data from the device's storage arrives a moment later.
  await act(async () => {});
}

let showCovered: (isVisible: boolean) => void;
/** A page that another one covers until the test uncovers it. */
export function CoveredPage({ children }: { children: ReactElement }) {
  const [isVisible, show] = useState(false);
  showCovered = show;
  return <VisibilityContext value={isVisible}>{children}</VisibilityContext>;
}
async function setVisible(isVisible: boolean): Promise<void> {
  await act(async () => showCovered(isVisible));
  await painted();
}
export const uncover = () => setVisible(true);
export const cover = () => setVisible(false);
/** A page that becomes visible again loads only after it was painted. */
export const painted = () =>
  act(() => new Promise<void>(drawn => requestAnimationFrame(() => setTimeout(drawn, PAINT_TIME))));

/** Lets some seconds pass at each look at the clock, because a tab that has just loaded doesn't load again. */
export function letTimePass() {
  let time = Date.now();
  return jest.spyOn(Date, 'now').mockImplementation(() => (time += 3000));
}

/** The newest call to an endpoint, by a part of its path. */
export const lastCall = (part: string): Call => calls.filter(({ path }) => path.includes(part)).at(-1)!;

/** If several have the same name, this presses the last one, which is on top. */
export const press = (name: string, role: 'button' | 'tab' | 'checkbox' = 'button') =>
  act(async () => fireEvent.press(screen.getAllByRole(role, { name }).at(-1)!));

/** Answers the newest alert. */
export const answerAlert = (text: string) =>
  act(async () => {
    alerts.pop()!.buttons.find(button => button.text === text)!.onPress!();
  });
