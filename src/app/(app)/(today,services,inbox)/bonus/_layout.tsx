export { FieldRouteStack as default } from '@/ui/page/guard/FieldRouteStack';
