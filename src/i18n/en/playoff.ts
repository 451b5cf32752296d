/** Texts of the playoff screens, by the path of their table. */
export const playoff = {
  'screens.playoff.bracket': {
    bracket: 'Bracket',
    schedule: 'Schedule',
    thirdGame: 'Third Place Game',
    tba: 'TBA',
    final: 'FINAL',
    daySuffix: '',
    winner: 'Winner',
    loser: 'Loser',
  },
  'screens.playoff.schedule': {
    final: 'Final',
    cancelled: 'Cancelled',
    Tba: 'TBA',
    bracket: 'Bracket',
    schedule: 'Schedule',
    winner: 'Winner Bracket',
    loser: 'Loser Bracket',
    daySuffix: '',
    scorePending: 'Scores Pending',
    scoreDisputed: 'Scores Disputed',
    awaitingScores: 'Awaiting Scores',
    rescheduled: 'Game Rescheduled',
  },
};
