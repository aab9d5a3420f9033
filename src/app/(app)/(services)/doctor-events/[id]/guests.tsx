import { GuestsScreen } from '@/features/events/doctor/screens/GuestsScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(GuestsScreen);
