import { JourneyScreen } from '@/features/training/team/screens/JourneyScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(JourneyScreen);
