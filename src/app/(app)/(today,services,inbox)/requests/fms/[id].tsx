import { FmsScreen } from '@/features/requests/rq/screens/FmsScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(FmsScreen);
