export { TasksLayout as default } from '@/shell/boot/TasksLayout';
