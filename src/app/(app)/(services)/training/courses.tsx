export { CoursesScreen as default } from '@/features/training/learner/screens/CoursesScreen';
