import { MyRequestsScreen } from '@/features/requests/screens/MyRequestsScreen';
import { useRequestPins } from '@/features/services/useRequestPins';

export default function MyRequestsRoute() {
  return <MyRequestsScreen pins={useRequestPins()} />;
}
