import { EventScreen } from '@/features/events/doctor/screens/EventScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(EventScreen);
