import { ConferenceScreen } from '@/features/requests/to-owner/screens/ConferenceScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(ConferenceScreen);
