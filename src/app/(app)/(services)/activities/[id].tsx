import { ActivityScreen } from '@/features/events/activities/screens/ActivityScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(ActivityScreen);
