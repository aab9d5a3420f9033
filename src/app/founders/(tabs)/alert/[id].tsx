export { AlertScreen as default } from '@/features/founders/board/AlertScreen';
