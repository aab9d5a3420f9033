export { TasksScreen as default } from '@/features/founders/tasks/TasksScreen';
