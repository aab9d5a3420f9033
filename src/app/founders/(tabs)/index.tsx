export { TodayScreen as default } from '@/features/founders/board/TodayScreen';
