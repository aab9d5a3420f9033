export { EditPostRoute as default } from '@/features/news/compose/screens/EditPostRoute';
