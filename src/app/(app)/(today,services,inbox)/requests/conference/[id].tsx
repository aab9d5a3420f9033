import { ConferenceScreen } from '@/features/requests/rq/screens/ConferenceScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(ConferenceScreen);
