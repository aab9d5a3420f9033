export { MyPostsScreen as default } from '@/features/news/compose/screens/MyPostsScreen';
