export { GateStandIn as default } from '@/shell/dev/GateStandIn';
