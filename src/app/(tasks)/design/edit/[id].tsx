import { EditRequestScreen } from '@/features/design/request/EditRequestScreen';
import { routeTo } from '@/ui/page/routeTo';

export default routeTo(EditRequestScreen);
