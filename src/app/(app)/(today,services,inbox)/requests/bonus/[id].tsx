import { BonusScreen } from '@/features/requests/rq/screens/BonusScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(BonusScreen);
