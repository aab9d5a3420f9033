import { VendaroPharmacyScreen } from '@/features/sales/channel/screens/VendaroPharmacyScreen';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export default salesRoute('sales.vendaro.bi', (param) => (
  <VendaroPharmacyScreen pharmacyKey={param('key') ?? ''} title={param('title')} />
));
