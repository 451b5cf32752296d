import { attendanceScreen } from '../../sessions/attendance/AttendancePage';

export const EditAttendanceScreen = attendanceScreen('reservation');
