/**
 * English texts of the sport home page, by table path.
 */
export const sport = {
  'screens.sport.views.home': {
    SeasonFullName: '{{SeasonText}} {{Year}}',
    Season: 'Season',
    NoLeagues: '-No Leagues-',
  },
};
