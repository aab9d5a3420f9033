export { CallsHubScreen as default } from '@/features/field/plan/screens/CallsHubScreen';
