import { linkedRoute } from '@/features/purchasing/account/linkedRoute';
import { OrderDetailScreen } from '@/features/purchasing/orders/OrderDetailScreen';

export default linkedRoute(OrderDetailScreen);
