export { ReadyPostRoute as default } from '@/features/design/request/NewRequestShell';
