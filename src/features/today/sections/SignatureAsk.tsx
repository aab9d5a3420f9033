import { useEffect, useState } from 'react';

import { todayKv } from '@/core/feature/todayKv';
import { baghdadDay } from '@/core/format/days';

import { CM_SIGNATURE_ASKED_KEY, cmSignatureAsk } from '../model/ownerSignVM';
import { hasPlaceFor } from '../model/sections';
import type { SectionProps } from './sectionProps';
import { SignatureSection } from './SignatureSection';

/** Country managers sign too, and have no lasting card for it: they are asked on the day's first look, until there is a signature. */
export function SignatureAsk({ view }: SectionProps) {
  const today = baghdadDay(view.ctx.now);
  // as it was before this look, or the card would go as soon as it is there
  const [askedDay] = useState(() => todayKv.get(CM_SIGNATURE_ASKED_KEY));
  const hasLasting = hasPlaceFor(view.data.variant, 'signature_setup');
  const isDue = !hasLasting && cmSignatureAsk(view.data.signer, askedDay, today);
  useEffect(() => {
    if (isDue) todayKv.set(CM_SIGNATURE_ASKED_KEY, today);
  }, [isDue, today]);
  return isDue && <SignatureSection view={view} />;
}
