export { PersonRoute as default } from '@/features/directory/people/screens/PersonScreen';
