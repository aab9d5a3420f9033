import { AlphaGate } from '@/features/sales/erp/screens/AlphaGate';
import { salesRoute } from '@/features/sales/SalesRoute';

export default salesRoute('sales.alpha', (param) => <AlphaGate tab={param('tab')} />);
