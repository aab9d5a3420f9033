export { ClientMapScreen as default } from '@/features/field/plan/screens/ClientMapScreen';
