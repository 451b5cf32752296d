/**
 * Chinese texts of the sport home page. SeasonFullName joins its values without a space.
 */
export const sport = {
  'screens.sport.views.home': {
    SeasonFullName: '{{SeasonText}}{{Year}}',
    Season: '赛季',
    NoLeagues: '-暂无联赛-',
  },
};
