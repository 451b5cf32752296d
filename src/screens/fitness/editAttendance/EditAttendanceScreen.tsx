import { connectScreen } from '@/core/screens/connectScreen';
import { AttendancePage } from '../../sessions/attendance/AttendancePage';
import { attendanceSlice } from '../../sessions/attendance/slice';

const fitnessAttendance = attendanceSlice('fitness');

class EditAttendance extends AttendancePage {
  protected readonly area = 'fitness';
  protected readonly slice = fitnessAttendance;
}

export const EditAttendanceScreen = connectScreen(fitnessAttendance, EditAttendance);
