import { HrAttendanceScreen } from '@/features/hr/console/screens/HrAttendanceScreen';
import { withCrmGuard } from '@/ui/page/guard/guardedScreen';

export default withCrmGuard(HrAttendanceScreen);
