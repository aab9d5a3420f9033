export { ViewAsScreen as default } from '@/features/access/screens/ViewAsScreen';
