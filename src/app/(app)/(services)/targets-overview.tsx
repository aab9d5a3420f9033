import { salesRoute } from '@/features/sales/route/SalesRoute';
import { TargetsOverviewScreen } from '@/features/targets/overview/screens/TargetsOverviewScreen';

export default salesRoute('targets.company_view', () => <TargetsOverviewScreen />);
