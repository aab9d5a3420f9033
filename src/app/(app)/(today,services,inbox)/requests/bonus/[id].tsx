import { BonusScreen } from '@/features/requests/rq/screens/BonusScreen';
import { routeTo } from '@/features/requests/rq/screens/routeTo';

export default routeTo(BonusScreen);
