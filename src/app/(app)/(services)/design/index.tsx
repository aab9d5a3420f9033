export { DesignHomeRoute as default } from '@/features/design/home/DesignHomeScreen';
