/*
 * Checks the conversions in LEADERS from server replies to tables and cards, without rendering
 * anything. The cases concentrate on gaps in the replies, where a skipped cell would shift a
 * column against its neighbors.
 */
import { convertSnakeCaseKeysToCamelCase } from '@/core/utils';
import { LEADERS, type LeadersTab } from './kinds';

const stats = {
  sportStats: [
    { id: 'p', name: 'Points-Total' },
    { id: 'a', name: 'Aces' },
  ],
};
/**
 * The cast lets a test supply just the completenessData that tableOf reads.
 */
const table = (tab: LeadersTab, completenessData: object) => LEADERS[tab].tableOf({ completenessData } as any);

test('fills each column of a leader table with one cell for each row, in the order of the rows', () => {
  const member = (memberName: string, ...values: [string, string][]) => ({
    memberName,
    statValues: values.map(([key, value]) => ({ key, value })),
  });
  // Ann's values come in another order than sportStats, and Bo has no value for Aces.
  const { name, statistics } = table('leaders@playerstats', {
    ...stats,
    completeViewSportMemberStatList: [member('Ann', ['a', '2'], ['p', '']), member('Bo', ['p', '7'])],
  });
  expect(name.cells).toEqual(['Ann', 'Bo']);
  // The title is cut at the hyphen. Ann's empty Points and Bo's absent Aces both become '0'.
  expect(statistics.map(({ title, sort, cells }) => [title, sort, ...cells])).toEqual([
    ['Points', 'p', '0', '7'],
    ['Aces', 'a', '2', '0'],
  ]);

  const teams = table('leaders@teams', {
    completeTeamsStatisticsList: [{ teamId: 't1', teamName: 'Otters', numOfGp: 3, strk: 'W2' }, { teamId: 't2' }],
  });
  // TEAM_COLUMNS has 13 entries; the name is split off, which leaves 12.
  expect(teams.statistics).toHaveLength(12);
  expect([teams.name, ...teams.statistics].every(column => column.cells.length === 2)).toBe(true);
  // The second team has no numOfGp, so its cell is an empty text and not '0'.
  expect(teams.statistics[0]).toMatchObject({ title: 'GP', sort: 'GP', cells: ['3', ''] });
  expect(teams.teamIds).toEqual(['t1', 't2']);

  // The reply spells the field avgSR while the column reads avgSr, so this covers the key
  // conversion together with the column plan.
  const reply = convertSnakeCaseKeysToCamelCase({ topIndividualStatistics: [{ memberName: 'Ann', avgSR: 3.5 }] });
  expect(table('leaders', reply).statistics.at(-1)).toEqual({ title: 'SR', sort: 'AvgSR', cells: ['3.5'] });
});

test('shows no card for a statistic without a leader', () => {
  // The first statistic has one top member and one other, which makes two leaders. The second has
  // a null top member and must vanish.
  const cards = LEADERS['leaders@playerstats'].cardsOf({
    cardViewSportStatList: [
      {
        sportStatName: 'p',
        sportStatText: 'Points',
        topSportStatMember: { memberId: 1 },
        nonTopSportStatMembers: [{}],
      },
      { sportStatName: 'a', sportStatText: 'Aces', topSportStatMember: null },
    ],
  } as any);
  expect(cards.map(card => [card.title, card.sort, card.leaders.length])).toEqual([['Points', 'p', 2]]);
});
