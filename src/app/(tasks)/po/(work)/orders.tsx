import { linkedRoute } from '@/features/purchasing/account/linkedRoute';
import { OrdersScreen } from '@/features/purchasing/orders/OrdersScreen';

export default linkedRoute(OrdersScreen);
