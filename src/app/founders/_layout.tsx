export { FoundersLayout as default } from '@/shell/founders/FoundersLayout';
