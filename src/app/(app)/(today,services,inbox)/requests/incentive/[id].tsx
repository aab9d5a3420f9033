import { IncentiveScreen } from '@/features/requests/to-owner/screens/IncentiveScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(IncentiveScreen);
