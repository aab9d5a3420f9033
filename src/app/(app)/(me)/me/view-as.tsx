export { ViewAsRoute as default } from '@/features/access/screens/ViewAsRoute';
