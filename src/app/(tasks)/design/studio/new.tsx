export { ActingRoute as default } from '@/features/design/behalf/ActingScreen';
