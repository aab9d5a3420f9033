export { TasksScreen as default } from '@/features/field/home/screens/TasksScreen';
