import { AlphaGate } from '@/features/sales/erp/screens/AlphaGate';
import { LegacyErp } from '@/features/sales/legacyScreens';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export default salesRoute('sales.alpha', (param) => <AlphaGate tab={param('tab')} />, LegacyErp);
