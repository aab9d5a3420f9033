export { AssignScreen as default } from '@/features/training/team/assign/AssignScreen';
