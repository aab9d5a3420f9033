import { FmsScreen } from '@/features/requests/rq/screens/FmsScreen';
import { routeTo } from '@/features/requests/rq/screens/routeTo';

export default routeTo(FmsScreen);
