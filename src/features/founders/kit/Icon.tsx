/*
 * `PulseIcon` with this area's defaults, a size of 18 and a stroke of 1.8, which `stroke` passes
 * on as `strokeWidth`.
 */
import type { IconProps } from '@/ui/icon/Glyph';
import type { IconName } from '@/ui/icon/glyphs';
import { PulseIcon } from '@/ui/icon/PulseIcon';

interface Props extends Pick<IconProps, 'color' | 'size'> {
  name: IconName;
  stroke?: number;
}

export const Icon = ({ name, color, size = 18, stroke = 1.8 }: Props) => (
  <PulseIcon name={name} color={color} size={size} strokeWidth={stroke} />
);
