import { linkedRoute } from '@/features/purchasing/account/linkedRoute';
import { FilesScreen } from '@/features/purchasing/files/FilesScreen';

export default linkedRoute(FilesScreen);
