export { PoWorkLayout as default } from '@/features/purchasing/today/PoWorkLayout';
