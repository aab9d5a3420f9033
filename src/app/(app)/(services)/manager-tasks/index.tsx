export { TasksListScreen as default } from '@/features/team/tasks/screens/TasksListScreen';
