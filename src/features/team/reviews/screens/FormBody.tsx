import { Fragment, useCallback, useMemo, useState } from 'react';

import { realReadPorts } from '@/core/feature/readPorts';
import { useLeaveAfter } from '@/core/feature/useLeaveAfter';
import { useWrite } from '@/core/feature/useWrite';
import type { ViewContext } from '@/core/format/viewContext';
import { StickyBar } from '@/ui/page/StickyBar';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { Line } from '../../kit/Line';
import { REVIEW360_PATH } from '../../links';
import type { ReviewForm } from '../data/parseReviews';
import {
  activeKey,
  answeredCount,
  answerOf,
  buildPayload,
  remaining,
  setAnswer,
  setOpen,
  setOverall,
} from '../data/reviewDraft';
import { reviewWrites } from '../data/reviewWrites';
import { useReviewDraft } from '../data/useReviewDraft';
import { formVM } from '../model/formVM';
import { FormHead } from '../parts/FormHead';
import { OpenCard } from '../parts/OpenCard';
import { OverallCard } from '../parts/OverallCard';
import { RatingCard } from '../parts/RatingCard';
import { ReviewFrame } from '../parts/ReviewFrame';

interface Props {
  ctx: ViewContext;
  id: string;
  form: ReviewForm;
  /** The form may have been sent from elsewhere, or be closed. */
  onRefused: () => void;
}

/** A form that is still to be sent. */
export function FormBody({ ctx, id, form, onRefused }: Props) {
  const { t } = ctx;
  const vm = useMemo(() => formVM(ctx, form), [ctx, form]);
  const { draft, apply: change, drop } = useReviewDraft(id);
  const { busy, notice, refuse, send } = useWrite({ refusal: () => t('review360.err_failed') });
  const [isThere, setIsThere] = useState(false);
  const leave = useLeaveAfter(0, REVIEW360_PATH);
  const apply = useCallback(
    (...changed: Parameters<typeof change>) => {
      refuse(null);
      change(...changed);
    },
    [refuse, change],
  );
  const onRate = useCallback((key: string, value: number) => apply((held) => setAnswer(held, key, value)), [apply]);
  const body = buildPayload(form, draft);
  const active = activeKey(form, draft);

  async function submit(): Promise<void> {
    if (!body) return;
    const end = await send({
      ...reviewWrites.submit(id, body),
      after({ kind }) {
        if (kind === 'done' || kind === 'earlier') drop();
        void realReadPorts.fetchBootstrap().catch(() => undefined); // Today counts the forms too
      },
    });
    setIsThere(end?.kind === 'done' || end?.kind === 'earlier');
    if (end?.kind === 'done') leave();
    if (end?.kind === 'earlier') refuse(t('review360.err_earlier'));
    if (end?.kind === 'refused') onRefused();
  }

  const bar = (
    <StickyBar
      bottom={0}
      label={t(body ? 'review360.send' : 'review360.next')}
      note={body ? t('review360.send_sub') : t('review360.remaining', { count: remaining(form, draft) })}
      disabled={!body || isThere}
      busy={busy}
      onPress={() => void submit()}
    />
  );
  const head = <FormHead meta={vm.meta} answered={answeredCount(form, draft)} total={form.questions.length} />;
  return (
    <ReviewFrame title={vm.title} top={head} bar={bar}>
      {vm.sections.map(({ group, heading, cards }) => (
        <Fragment key={group}>
          <Line text={heading} variant="heading" ink="primary" accessibilityRole="header" style={{ marginTop: 10 }} />
          {cards.map((card) => (
            <RatingCard
              key={card.id}
              {...card}
              value={answerOf(draft, card.id)}
              active={card.id === active}
              onRate={onRate}
            />
          ))}
        </Fragment>
      ))}
      <OverallCard question={vm.overall} value={draft.overall} onChange={(n) => apply((held) => setOverall(held, n))} />
      {vm.opens.map(({ key, ...open }) => (
        <OpenCard
          key={key}
          {...open}
          explain={t('review360.optional')}
          value={draft[key]}
          onChange={(text) => apply((held) => setOpen(held, key, text))}
        />
      ))}
      {notice && <ErrorBanner text={notice} />}
    </ReviewFrame>
  );
}
