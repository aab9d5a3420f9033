import { EditEventScreen } from '@/features/events/doctor/screens/EditEventScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(EditEventScreen);
