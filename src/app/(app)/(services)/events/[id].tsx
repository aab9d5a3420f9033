import { LegacyEventScreen } from '@/features/events/older/screens/LegacyEventScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(LegacyEventScreen);
