import type { AccessibilityRole } from 'react-native';

import { Chip, type ChipSkin } from '@/ui/form/Chip';
import type { GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';

import { look } from './look';

interface Props {
  label: string;
  on?: boolean;
  icon?: GlassIconName;
  role?: AccessibilityRole;
  onPress: () => void;
}

/** A chip on the page itself: a switch, unless it is given another role. */
export const FilterChip = ({ label, on, icon, role = 'switch', onPress }: Props) => (
  <Chip
    accessibilityRole={role}
    label={label}
    selected={on}
    skin={SKIN}
    onPress={onPress}
    before={icon && <GlassIcon name={icon} size={13} color={on ? '#FFFFFF' : GX.label2} />}
  />
);

const box = { minWidth: 40, minHeight: 36, paddingHorizontal: 12, borderWidth: 1, borderRadius: 18 } as const;
const SKIN: ChipSkin = {
  variant: 'meta',
  lines: 1,
  rest: { box: { ...box, borderColor: GX.sep, backgroundColor: '#FFFFFF' }, text: look.ink, weight: 'semibold' },
  chosen: { box: { ...box, borderColor: GX.label, backgroundColor: GX.label }, text: look.white, weight: 'semibold' },
};
