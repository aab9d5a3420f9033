import { linkedRoute } from '@/features/purchasing/account/linkedRoute';
import { NewTaskScreen } from '@/features/purchasing/tasks/NewTaskScreen';

export default linkedRoute(NewTaskScreen);
