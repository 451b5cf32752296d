/** Texts of the sport screens, by the path of their table. */
export const sport = {
  'screens.sport.views.home': {
    SeasonFullName: '{{SeasonText}}{{Year}}',
    Season: '赛季',
    NoLeagues: '-暂无联赛-',
  },
};
