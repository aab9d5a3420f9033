import { salesRoute } from '@/features/sales/route/SalesRoute';
import { VendaroAlertsScreen } from '@/features/sales/stock/screens/VendaroAlertsScreen';

export default salesRoute('sales.supplier_stock', () => <VendaroAlertsScreen />);
