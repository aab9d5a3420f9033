import { salesRoute } from '@/features/sales/route/SalesRoute';
import { HistoryScreen } from '@/features/targets/views/screens/HistoryScreen';

export default salesRoute('targets.view', (param) => (
  <HistoryScreen by={{ employee_id: param('employee_id'), brand_id: param('brand_id') }} />
));
