export { DirectoryScreen as default } from '@/features/directory/people/screens/DirectoryScreen';
