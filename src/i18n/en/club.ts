export const club = {
  'screens.club.default': {
    Sports: 'Sports',
    Info: 'Info',
    TeamView: 'Team View',
    SportView: 'Sport View',
    madnessBracket: 'Bracket Challenge',
  },
  'screens.club.views.info': {
    Description: 'Description',
    NoData: '-No Data-',
  },
  'screens.club.views.teams': {
    NoTeams: '-No Teams-',
  },
};
