export { UnknownLink as default } from '@/shell/UnknownLink';
