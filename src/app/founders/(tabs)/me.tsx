export { FoundersMeScreen as default } from '@/features/founders/me/FoundersMeScreen';
