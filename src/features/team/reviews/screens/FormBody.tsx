import { Fragment, useCallback, useMemo } from 'react';

import { useLeaveAfter } from '@/core/feature/useLeaveAfter';
import { useSend } from '@/core/feature/useSend';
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
import { useReviewDraft } from '../data/useReviewDraft';
import { formVM } from '../model/formVM';
import { FormHead } from '../parts/FormHead';
import { OpenCard } from '../parts/OpenCard';
import { OverallCard } from '../parts/OverallCard';
import { RatingCard } from '../parts/RatingCard';
import { ReviewFrame } from '../parts/ReviewFrame';

/** A form that is still to be sent. */
export function FormBody({ ctx, id, form }: { ctx: ViewContext; id: string; form: ReviewForm }) {
  const { t } = ctx;
  const vm = useMemo(() => formVM(ctx, form), [ctx, form]);
  const { draft, outcome, apply, submit } = useReviewDraft(id);
  const { busy, run } = useSend();
  const leave = useLeaveAfter(0, REVIEW360_PATH);
  const onRate = useCallback((key: string, value: number) => apply((held) => setAnswer(held, key, value)), [apply]);
  const body = buildPayload(form, draft);
  const active = activeKey(form, draft);
  const send = async () => body && (await run(() => submit(body))) === 'sent' && leave();

  const bar = (
    <StickyBar
      bottom={0}
      label={t(body ? 'review360.send' : 'review360.next')}
      note={body ? t('review360.send_sub') : t('review360.remaining', { count: remaining(form, draft) })}
      disabled={!body}
      busy={busy || outcome === 'sent'}
      onPress={() => void send()}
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
      {outcome && outcome !== 'sent' && (
        <ErrorBanner text={t(outcome === 'offline' ? 'review360.err_offline' : 'review360.err_failed')} />
      )}
    </ReviewFrame>
  );
}
