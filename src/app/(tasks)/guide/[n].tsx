export { GuidePlayerRoute as default } from '@/features/me/guide/GuidePlayerRoute';
