import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { NavigationService } from '@/core/navigation/NavigationService';
import { mountHost } from '@/core/prompts';
import { SessionActionTypes } from '@/core/session/actionTypes';
import { StoreManager } from '@/core/store/StoreManager';
import { scoreAnswered } from '../../shared/broadcasts';
import type { ReportScoreVm } from './actions';
import { ReportScoreScreen } from './ReportScoreScreen';
import { forfeitAnswer, reportOf } from './report';

const store = StoreManager.getStore();
const toasts: string[] = [];
mountHost('toast', { show: ({ text }) => void toasts.push(text!), hide: () => {} });

const viewModel: ReportScoreVm = {
  action: 1,
  winner: '',
  winByForfeit: false,
  team1Score: '',
  team2Score: 0,
  team1Name: 'Alpha',
  team2Name: 'Beta',
  gamePeriods: {
    periodCount: 2,
    periodName: 'Half',
    periodDetails: [1, 2].map(periodNumber => ({
      periodId: periodNumber + 10,
      periodNumber,
      periodType: 0,
      team1Score: null,
    })),
  },
  winnerOptions: [
    { value: '1', text: 'Alpha' },
    { value: '2', text: 'Beta' },
  ],
};

test.each([
  [null, 'none'],
  [false, 'none'],
  ['', 'none'],
  ['false', 'no'],
  [true, 'yes'],
  ['True', 'yes'],
] as const)('reads the field for a win by forfeit (%j) as "%s"', (value, text) =>
  expect(forfeitAnswer(value)).toBe(text),
);

test('ignores a forfeit when there is no winner', () => {
  expect(reportOf(viewModel).winByForfeit).toBeNull();
  expect(reportOf({ ...viewModel, winner: '1' }).winByForfeit).toBe(false);
});

describe('report page', () => {
  let reply: { path: string; input: any; succeed: (data: object) => void; fail: () => void };
  const goBack = jest.spyOn(NavigationService, 'goBack').mockImplementation(() => {});
  const open = (action: number, overrides: Partial<ReportScoreVm> = {}) => {
    act(() => void store.dispatch({ type: SessionActionTypes.VIEW_AS_GUEST, data: { userId: 'm2' } }));
    jest.spyOn(ApiService, 'post').mockImplementation((path, input, onSuccess, onFailure) => {
      reply = {
        path,
        input,
        succeed: data => act(() => onSuccess?.(data)),
        fail: () => act(() => onFailure?.({ code: 7, message: 'No' })),
      };
    });
    render(
      <Provider store={store}>
        <ReportScoreScreen route={{ params: { navParams: { gameId: '57', gameType: 0 } } }} />
      </Provider>,
    );
    reply.succeed({ reportScoreVm: { ...viewModel, action, ...overrides } });
  };

  test('sends the entered report, and keeps it in the form when the server refuses', () => {
    open(1);
    expect(reply.input).toEqual({ entityId: '57', entityType: 'regulargame' });
    expect(screen.queryByText('Win by forfeit')).toBeNull();
    fireEvent.press(screen.getByText('Winner'));
    fireEvent.press(screen.getByRole('option', { name: 'Beta' }));
    expect(screen.getByText('Win by forfeit')).toBeTruthy();
    fireEvent.press(screen.getByText('Win by forfeit'));
    fireEvent.press(screen.getByRole('option', { name: 'Yes' }));
    for (const [at, score] of [undefined, '3', '07', '9'].entries()) {
      if (score) fireEvent.changeText(screen.getAllByPlaceholderText('-')[at]!, score);
    }
    fireEvent.changeText(screen.getAllByPlaceholderText('Input Score')[0]!, 'a1b2');
    fireEvent.changeText(screen.getAllByPlaceholderText('Input Score')[1]!, '15');
    fireEvent.press(screen.getByText('Report'));
    expect(reply.path).toBe('v3/games/reportscore');
    expect(reply.input).toEqual({
      gameId: '57',
      gameType: 0,
      winner: '2',
      winByForfeit: 'true',
      team1Score: '12',
      team2Score: '15',
      periodDetails: [
        { periodId: 11, periodNumber: 1, periodType: 0, team1Score: null, team2Score: '3' },
        { periodId: 12, periodNumber: 2, periodType: 0, team1Score: '7', team2Score: '9' },
      ],
    });
    reply.fail();
    expect(toasts).toEqual(['No (code: 7)']);
    reply.succeed({ reportScoreVm: viewModel });
    const values = screen.getAllByDisplayValue(/./).map(({ props }) => props.value);
    expect(values).toEqual(['3', '7', '9', '12', '15']);
    expect(goBack).not.toHaveBeenCalled();
  });

  test('shows the other captain’s report when it came first', () => {
    open(1);
    fireEvent.press(screen.getByText('Report'));
    expect(reply.input).toMatchObject({ winner: '', winByForfeit: null, team1Score: '', team2Score: 0 });
    reply.fail();
    const periodDetails = [{ periodId: 11, periodNumber: 1, periodType: 0, team1Score: 4, team2Score: 6 }];
    const gamePeriods = { periodCount: 2, periodName: 'Half', periodDetails };
    const report = { winner: '2', winByForfeit: 'True', team1Score: 10, team2Score: 12, gamePeriods };
    reply.succeed({ reportScoreVm: { ...viewModel, ...report, action: 2 } });
    expect(screen.root).toHaveTextContent(/WinnerBetaWin by forfeitYesPeriods41st Half610Final12$/);
    expect(screen.queryByText('Report')).toBeNull();
    expect(screen.getByText('Confirm')).toBeTruthy();
  });

  test.each([
    ['Confirm', 'v3/games/confirmscore', { action: 0, gameResultStr: 'Win' }],
    ['Dispute', 'v3/games/disputescore', { action: 1, gameResultStr: 'Report Score' }],
  ])('"%s" sends this answer, and passes the new result to the pages that show the game', (answer, path, result) => {
    const dispatchSpy = jest.spyOn(store, 'dispatch');
    open(2);
    goBack.mockClear();
    fireEvent.press(screen.getByText(answer));
    expect(reply).toMatchObject({ path, input: { gameId: '57', gameType: 0 } });
    reply.succeed(result);
    expect(dispatchSpy).toHaveBeenCalledWith(
      expect.objectContaining(scoreAnswered({ gameId: '57', gameType: 0, ...result })),
    );
    expect(goBack).toHaveBeenCalledTimes(1);
  });

  test('stays open when the report is changed while it is being sent', () => {
    open(1);
    goBack.mockClear();
    const score = screen.getAllByPlaceholderText('Input Score')[0]!;
    fireEvent.changeText(score, '4');
    fireEvent.press(screen.getByText('Report'));
    fireEvent.changeText(score, '40');
    reply.succeed({ action: 0, gameResultStr: 'Win' });
    expect(goBack).not.toHaveBeenCalled();
    fireEvent.press(screen.getByText('Report'));
    expect(reply.input.team1Score).toBe('40');
    reply.succeed({ action: 0, gameResultStr: 'Win' });
    expect(goBack).toHaveBeenCalledTimes(1);
  });

  test.each([undefined, null])('reports and confirms a game whose periods are %s', gamePeriods => {
    open(1, { gamePeriods });
    fireEvent.press(screen.getByText('Report'));
    expect(reply.input.periodDetails).toEqual([]);
    screen.unmount();
    open(2, { gamePeriods });
    fireEvent.press(screen.getByText('Confirm'));
    expect(reply.input).toEqual({ gameId: '57', gameType: 0 });
  });

  test('shows only the game when there is nothing to report or confirm', () => {
    open(0);
    expect(screen.getByText('Alpha')).toBeTruthy();
    for (const text of ['Report', 'Dispute', 'Periods']) expect(screen.queryByText(text)).toBeNull();
  });
});
