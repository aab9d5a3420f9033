import { GX } from '@/ui/looks/glass/gx';

/** For a `GlassInput` on a light card, where its own edge is lost. */
export const edged = { borderWidth: 1, borderRadius: GX.r.input, borderColor: 'rgba(60,60,67,0.22)' } as const;
