import { linkedRoute } from '@/features/purchasing/account/linkedRoute';
import { TasksScreen } from '@/features/purchasing/tasks/TasksScreen';

export default linkedRoute(TasksScreen);
