import { useEffect, useState } from 'react';

import { isolateNumber } from '@/core/format/bidi';
import type { Point } from '@/core/format/metresBetween';
import { useT } from '@/core/lang/useT';
import { clipboard } from '@/platform/clipboard/clipboard';
import { clock } from '@/platform/clock/clock';
import { haptics } from '@/platform/haptics/haptics';
import { joinA11y } from '@/ui/text/joinA11y';

import { TextLink } from '../../kit/TextLink';
import { formatCoords } from '../model/changeWords';

const SAID_MS = 1500;

export function CopyCoords({ point }: { point: Point }) {
  const t = useT();
  const [copies, setCopies] = useState(0);
  useEffect(() => (copies > 0 ? clock.after(SAID_MS, () => setCopies(0)) : undefined), [copies]);
  const text = formatCoords(point);
  const label = copies > 0 ? t('clientChange.copied') : isolateNumber(text);

  async function copy(): Promise<void> {
    haptics.play('selection');
    if (await clipboard.write(text)) setCopies((count) => count + 1);
  }
  return (
    <TextLink
      icon={copies > 0 ? 'checkmark' : 'copy-outline'}
      tone={copies > 0 ? 'green' : 'gray'}
      label={label}
      says={joinA11y(t('clientChange.copyCoords'), label)}
      onPress={() => void copy()}
    />
  );
}
