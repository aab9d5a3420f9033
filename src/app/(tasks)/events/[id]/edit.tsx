import { EditEventScreen } from '@/features/events/older/screens/LegacyFormScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(EditEventScreen);
