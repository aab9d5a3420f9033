export { LessonRoute as default } from '@/features/training/player/screens/LessonRoute';
