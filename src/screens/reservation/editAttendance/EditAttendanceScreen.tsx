import { connectScreen } from '@/core/screens/connectScreen';
import { AttendancePage } from '../../sessions/attendance/AttendancePage';
import { attendanceSlice } from '../../sessions/attendance/slice';

const reservationAttendance = attendanceSlice('reservation');

class EditAttendance extends AttendancePage {
  protected readonly area = 'reservation';
  protected readonly slice = reservationAttendance;
}

export const EditAttendanceScreen = connectScreen(reservationAttendance, EditAttendance);
