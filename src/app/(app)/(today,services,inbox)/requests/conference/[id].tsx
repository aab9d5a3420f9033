import { ConferenceScreen } from '@/features/requests/rq/screens/ConferenceScreen';
import { routeTo } from '@/features/requests/rq/screens/routeTo';

export default routeTo(ConferenceScreen);
