import { useState } from 'react';

import { mirrorChevron } from '@/core/format/direction';
import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { tokens } from '@/ui/theme/tokens';

/** The glyph that points to where reading goes on. */
export const onwardGlyph = () => mirrorChevron<IconName>('chevronRight', 'chevronLeft');

/** Says that a row opens something. */
export function Chevron() {
  const [name] = useState(onwardGlyph);
  return <LeaveIcon name={name} size={18} color={tokens.textColors.tertiary} />;
}
