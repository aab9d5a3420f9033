import { ReportsHubScreen } from '@/features/reports/exports/screens/ReportsHubScreen';
import { LegacyReportsHub } from '@/features/sales/legacyScreens';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export default salesRoute(['sales.reports', 'sales.export'], () => <ReportsHubScreen />, LegacyReportsHub);
