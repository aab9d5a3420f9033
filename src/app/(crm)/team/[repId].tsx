export { RepScreen as default } from '@/features/field/home/screens/RepScreen';
