export { HiddenScreen as default } from '@/features/founders/board/HiddenScreen';
