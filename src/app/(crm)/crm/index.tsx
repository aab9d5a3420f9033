export { HomeScreen as default } from '@/features/field/home/screens/HomeScreen';
