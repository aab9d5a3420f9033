export { TodayTab as default } from '@/features/today/screens/TodayTab';
