import { LateScreen } from '@/features/sales/home/screens/DrillScreens';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export default salesRoute('sales.vendaro.late_cancellations', () => <LateScreen />);
