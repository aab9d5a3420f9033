import { useT } from '@/core/lang/useT';

import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { useCallsToday } from '../../plan/useCallsToday';
import { useNextBestActions } from '../data/nextVisits';

/** Without both numbers, and before there is anybody to visit, it says nothing: praise would be a guess. */
export function CoachingTip() {
  const t = useT();
  const actions = useNextBestActions().data;
  const stops = useCallsToday().data;
  if (!actions || stops === undefined || actions.length + stops === 0) return null;
  const more = Math.max(0, actions.length - stops);
  return (
    <FileCard>
      <IconRow icon="bulb-outline" tone="red" title={more > 0 ? t('home.tipMore', { n: more }) : t('home.tipGreat')} />
    </FileCard>
  );
}
