/** Texts of the playoff screens, by the path of their table. */
export const playoff = {
  'screens.playoff.bracket': {
    bracket: '季后赛',
    schedule: '赛程',
    thirdGame: '季军赛',
    tba: '待定',
    final: '完赛',
    daySuffix: '日',
    winner: '胜者组',
    loser: '败者组',
  },
  'screens.playoff.schedule': {
    final: '已结束',
    cancelled: '已取消',
    Tba: '待定',
    bracket: '季后赛',
    schedule: '赛程',
    winner: '胜者组',
    loser: '败者组',
    daySuffix: '日',
    scorePending: '比分待定',
    scoreDisputed: '争议比分',
    awaitingScores: '等待比分',
    rescheduled: '已重新安排',
  },
};
