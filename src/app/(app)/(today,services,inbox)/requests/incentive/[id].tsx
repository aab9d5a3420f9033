import { IncentiveScreen } from '@/features/requests/rq/screens/IncentiveScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(IncentiveScreen);
