import { BonusScreen } from '@/features/requests/to-owner/screens/BonusScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(BonusScreen);
