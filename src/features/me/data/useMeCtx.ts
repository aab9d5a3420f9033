export { useCtx as useMeCtx } from '@/core/feature/useCtx';
