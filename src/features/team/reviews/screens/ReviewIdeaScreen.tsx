import { useState } from 'react';

import { useLeaveAfter } from '@/core/feature/useLeaveAfter';
import { useWrite } from '@/core/feature/useWrite';
import { useT } from '@/core/lang/useT';
import { StickyBar } from '@/ui/page/StickyBar';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { REVIEW360_PATH } from '../../links';
import { reviewWrites } from '../data/reviewWrites';
import { OpenCard } from '../parts/OpenCard';
import { ReviewFrame } from '../parts/ReviewFrame';

export function ReviewIdeaScreen() {
  const t = useT();
  const { busy, notice, refuse, send } = useWrite({
    refusal: ({ kind }) => (kind === 'conflict' ? t('review360.idea_taken') : null),
  });
  const leave = useLeaveAfter(0, REVIEW360_PATH);
  const [text, setText] = useState('');
  const [isSent, setIsSent] = useState(false);

  async function submit(): Promise<void> {
    const end = await send(reviewWrites.idea(text.trim()));
    if (end?.kind === 'earlier') refuse(t('review360.idea_taken'));
    if (end?.kind !== 'done') return;
    setIsSent(true);
    leave();
  }

  const bar = (
    <StickyBar
      bottom={0}
      label={t('review360.idea_send')}
      disabled={!text.trim()}
      busy={busy || isSent}
      onPress={() => void submit()}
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
      {notice && <ErrorBanner text={notice} />}
    </ReviewFrame>
  );
}
