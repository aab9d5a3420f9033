export { NewPostRoute as default } from '@/features/news/compose/screens/NewPostRoute';
