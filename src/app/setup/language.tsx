export { LanguageStep as default } from '@/features/access/screens/LanguageStep';
