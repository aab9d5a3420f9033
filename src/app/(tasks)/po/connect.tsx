export { ConnectScreen as default } from '@/features/purchasing/account/ConnectScreen';
