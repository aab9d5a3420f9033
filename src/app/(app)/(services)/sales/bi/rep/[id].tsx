import { VendaroRepScreen } from '@/features/sales/channel/screens/VendaroRepScreen';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export default salesRoute('sales.vendaro.bi', (param) => (
  <VendaroRepScreen employeeId={param('id') ?? ''} title={param('title')} />
));
