import type { SportReply } from '../../src/screens/sport/actions';
import { db } from '../db';
import { get } from '../router';
import { screenView } from '../screenView';
import { seasonRows } from './intramural';

/** The public page of one sport. */
export const sports = [
  get('/v3/views/mobile/sport/default/home', context => {
    const { id, networkId, name, logo } = db.sports.get(context.input.id);
    context.requireViewer(networkId, 2);
    const seasons = seasonRows(db.leagues.where(league => league.sportId === id));
    const leagues = seasons.map(({ key, seasonName, year, seasonSportList }) => ({
      key,
      seasonName,
      year,
      leagueList: seasonSportList.flatMap(sport => sport.leagueList),
    }));
    return screenView<SportReply>(context, { view: 'home', sport: { name, logo }, viewModel: { leagues } });
  }),
];
