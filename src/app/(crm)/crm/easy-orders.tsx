export { EasyOrdersScreen as default } from '@/features/field/plan/screens/EasyOrdersScreen';
