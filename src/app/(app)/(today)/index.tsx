export { TodayRoute as default } from '@/features/today/screens/TodayRoute';
