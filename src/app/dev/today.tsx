export { TodayPreview as default } from '@/features/today/screens/TodayPreview';
