export { TodayScreen as default } from '@/features/today/screens/TodayScreen';
