import { useState } from 'react';

import { useLeaveAfter } from '@/core/feature/useLeaveAfter';
import { useSend } from '@/core/feature/useSend';
import { useT } from '@/core/lang/useT';
import { StickyBar } from '@/ui/page/StickyBar';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { REVIEW360_PATH } from '../../links';
import { type ReviewFailure, submitIdea } from '../data/reviewCalls';
import { OpenCard } from '../parts/OpenCard';
import { ReviewFrame } from '../parts/ReviewFrame';

const ERRORS = {
  offline: 'review360.idea_offline',
  conflict: 'review360.idea_taken',
  not_found: 'review360.idea_failed',
  failed: 'review360.idea_failed',
} as const;

export function ReviewIdeaScreen() {
  const t = useT();
  const { busy, run } = useSend();
  const leave = useLeaveAfter(0, REVIEW360_PATH);
  const [text, setText] = useState('');
  const [outcome, setOutcome] = useState<'sent' | ReviewFailure | null>(null);

  async function send(): Promise<void> {
    setOutcome(null);
    const end = await run(() => submitIdea(text.trim()));
    if (end) setOutcome(end);
    if (end === 'sent') leave();
  }

  const bar = (
    <StickyBar
      bottom={0}
      label={t('review360.idea_send')}
      disabled={!text.trim()}
      busy={busy || outcome === 'sent'}
      onPress={() => void send()}
    />
  );
  return (
    <ReviewFrame title={t('review360.idea_title')} bar={bar}>
      <OpenCard
        label={t('review360.idea_q')}
        explain={t('review360.idea_explain')}
        hint={null}
        value={text}
        onChange={setText}
      />
      {outcome && outcome !== 'sent' && <ErrorBanner text={t(ERRORS[outcome])} />}
    </ReviewFrame>
  );
}
