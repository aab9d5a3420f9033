import { useEffect, useRef } from 'react';

import { translate } from '@/core/lang/i18n';
import { launchMetrics } from '@/core/launch/launchMetrics';
import { tabForGroup } from '@/core/nav/tabs';
import { frames } from '@/platform/frames/frames';
import { screenReader } from '@/platform/screen-reader/screenReader';

/** Says where a change of tabs has led, and how long it took. The first tab is no change. */
export function useTabShown(group = ''): void {
  const tab = tabForGroup(group);
  const before = useRef(tab);
  useEffect(() => {
    if (tab === before.current) return;
    before.current = tab;
    if (!tab) return;
    screenReader.announce(translate(tab.labelKey));
    frames.next(() => launchMetrics.tabShown(tab.key));
  }, [tab]);
}
