import { ReportConfigureScreen } from '@/features/reports/exports/screens/ReportConfigureScreen';
import { salesFormRoute } from '@/features/sales/route/SalesRoute';

export const dockMode = 'task';
export default salesFormRoute('sales.export', (param) => (
  <ReportConfigureScreen kind={param('kind') ?? ''} from={param('from')} />
));
