import { ClientsList } from '@/features/field/client-desk/screens/ClientsList';
import { withFieldRouteGuard } from '@/ui/page/guard/guardedScreen';

export default withFieldRouteGuard(ClientsList);
