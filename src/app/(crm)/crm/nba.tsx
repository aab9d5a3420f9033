export { NbaScreen as default } from '@/features/field/home/screens/NbaScreen';
