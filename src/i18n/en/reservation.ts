import { fitness } from './fitness';

export const reservation = {
  'screens.reservation.views.sessionList': {
    noSession: 'Have no session yet!',
  },
  'screens.reservation.views.schedule': {
    noSession: 'No session found!',
    dateRange: 'Date Range',
    allClasses: 'All {{class}}',
    startDate: 'Choose Start Date',
    endDate: 'Choose End Date',
    date: 'Date',
  },
  'screens.reservation.scanCheckIn': {
    ...fitness['screens.fitness.scanCheckIn'],
  },
  'screens.reservation.addParticipant': {
    ...fitness['screens.fitness.addParticipant'],
    MemberAvailablePackages: "Member's available packages for current session",
  },
  'screens.reservation.default': fitness['screens.fitness.default'],
  'screens.reservation.views.classInfo': fitness['screens.fitness.views.classInfo'],
  'screens.reservation.views.classList': fitness['screens.fitness.views.classList'],
  'screens.reservation.views.sessionParticipants': fitness['screens.fitness.views.sessionParticipants'],
  'screens.reservation.views.sessionInfo': fitness['screens.fitness.views.sessionInfo'],
  'screens.reservation.views.instructorList': fitness['screens.fitness.views.instructorList'],
  'screens.reservation.class': fitness['screens.fitness.class'],
  'screens.reservation.session': fitness['screens.fitness.session'],
  'screens.reservation.registerSession': fitness['screens.fitness.registerSession'],
  'screens.reservation.editAttendance': fitness['screens.fitness.editAttendance'],
  'screens.reservation.swipeCardCheckIn': fitness['screens.fitness.swipeCardCheckIn'],
};
