import { DepotsScreen } from '@/features/sales/depots/screens/DepotScreens';
import { salesRoute } from '@/features/sales/route/SalesRoute';

export default salesRoute('sales.vendaro', (param) => (
  <DepotsScreen from={param('from')} to={param('to')} scope={param('scope')} />
));
