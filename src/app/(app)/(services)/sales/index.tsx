import { VendaroGate } from '@/features/sales/home/screens/VendaroGate';
import { LegacySalesIndex } from '@/features/sales/legacyScreens';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export default salesRoute(
  'sales.vendaro',
  (param) => <VendaroGate tab={param('tab')} status={param('status')} />,
  LegacySalesIndex,
);
