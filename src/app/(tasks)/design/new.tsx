export { NewRequestRoute as default } from '@/features/design/request/NewRequestShell';
