export { StudioFormScreen as default } from '@/features/design/behalf/StudioFormScreen';
