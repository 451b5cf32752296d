/**
 * Chinese texts of the club pages, by table path. None of them has placeholders.
 */
export const club = {
  'screens.club.default': {
    Sports: '运动项目',
    Info: '简介',
    TeamView: '队伍视图',
    SportView: '体育项目视图',
    madnessBracket: '对阵挑战',
  },
  'screens.club.views.info': {
    Description: '描述',
    NoData: '-暂无数据-',
  },
  'screens.club.views.teams': {
    NoTeams: '-暂无球队-',
  },
};
