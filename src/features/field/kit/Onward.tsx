import { mirrorChevron } from '@/core/format/direction';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';

export const Onward = ({ color = GX.label2 }: { color?: string }) => (
  <GlassIcon name={mirrorChevron('chevron-forward', 'chevron-back')} size={16} color={color} />
);
