import { ReportsScreen } from '@/features/sales/home/screens/ReportsScreen';
import { LegacyReportsHub } from '@/features/sales/legacyScreens';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export default salesRoute('sales.reports', () => <ReportsScreen />, LegacyReportsHub);
