import { useEffect, useState } from 'react';

import { currentGate } from '@/core/feature/gate';
import { perOwner } from '@/core/feature/perOwner';

import type { ReportConfig } from './reportConfig';

const drafts = perOwner(() => new Map<string, ReportConfig>());

/** The form's choices. The lock takes the form off the screen, and it comes back as it was; leaving it ends them. */
export function useDraft(key: string, first: () => ReportConfig) {
  const [config, setConfig] = useState(() => drafts().get(key) ?? first());
  useEffect(
    () => () => {
      if (currentGate() === 'open') drafts().delete(key);
    },
    [key],
  );
  function change(next: ReportConfig): void {
    drafts().set(key, next);
    setConfig(next);
  }
  return [config, change] as const;
}
