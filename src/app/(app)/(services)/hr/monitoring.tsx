import { HrMonitoringScreen } from '@/features/hr/console/screens/HrMonitoringScreen';
import { withCrmGuard } from '@/ui/page/guard/guardedScreen';

export default withCrmGuard(HrMonitoringScreen);
