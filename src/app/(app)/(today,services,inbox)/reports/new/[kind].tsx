import { ReportConfigureScreen } from '@/features/reports/exports/screens/ReportConfigureScreen';
import { salesRoute } from '@/features/sales/SalesRoute';

export const dockMode = 'task';
export default salesRoute('sales.export', (param) => (
  <ReportConfigureScreen kind={param('kind') ?? ''} from={param('from')} />
));
