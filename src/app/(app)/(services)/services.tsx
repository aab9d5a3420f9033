export { HubScreen as default } from '@/features/services/screens/HubScreen';
