import { ReportJobScreen } from '@/features/reports/exports/screens/ReportJobScreen';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export const dockMode = 'task';
export default salesRoute('sales.export', (param) => <ReportJobScreen exportId={param('id') ?? ''} />);
