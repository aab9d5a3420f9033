export { LibraryStep as default } from '@/features/access/screens/LibraryStep';
