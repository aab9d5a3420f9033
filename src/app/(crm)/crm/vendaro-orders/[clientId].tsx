export { VendaroOrdersScreen as default } from '@/features/field/client-file/screens/VendaroOrdersScreen';
