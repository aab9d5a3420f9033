export { LanguageScreen as default } from '@/features/me/screens/LanguageScreen';
