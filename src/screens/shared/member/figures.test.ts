import { gameShares, performances, yearLabel } from './figures';
import { sharesOf } from './shares';

it.each([
  [3, 1, 0, { wins: 0.75, ties: 0.25, losses: 0 }],
  [0, 0, 0, { wins: 0, ties: 0, losses: 0 }],
])('calculates the shares of %i wins, %i ties and %i losses', (numOfWins, numOfTies, numOfLosses, shares) => {
  expect(sharesOf({ numOfWins, numOfTies, numOfLosses } as any)).toEqual(shares);
});

it('labels trophies by year, and rounds shares', () => {
  expect(['Fall, 2019', 'Spring 2020', '', null].map(yearLabel)).toEqual(["'19", '', '', '']);
  const shares = gameShares([40.4, 59.6].map(gamePercentage => ({ sportName: 'Golf', gamePercentage }) as any));
  expect(shares.map(share => share.value)).toEqual([40, 60]);
  const [bar] = performances([{ sportName: 'Basketball', gamePercentage: 40, performanceMeter: 66.5 }]);
  expect(bar).toEqual({ name: 'Basket..', value: 67 });
  expect(performances([{ sportName: null, performanceMeter: 50 } as any])).toEqual([{ name: '..', value: 50 }]);
});
