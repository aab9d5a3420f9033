import { IncentiveScreen } from '@/features/requests/rq/screens/IncentiveScreen';
import { routeTo } from '@/features/requests/rq/screens/routeTo';

export default routeTo(IncentiveScreen);
