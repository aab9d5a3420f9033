import { EditActivityScreen } from '@/features/events/activities/screens/EditActivityScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(EditActivityScreen);
