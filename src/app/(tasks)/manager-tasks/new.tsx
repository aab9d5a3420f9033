export { NewTaskScreen as default } from '@/features/team/tasks/screens/NewTaskScreen';
