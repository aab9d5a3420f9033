export { CardScreen as default } from '@/features/directory/card/screens/CardScreen';
