export { GuideRoute as default } from '@/features/me/guide/GuideRoute';
