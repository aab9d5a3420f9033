import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { pick, run } from '@/core/format/names';
import { StickyBar } from '@/ui/page/StickyBar';
import { Note } from '@/ui/status/Note';

import { Line } from '../../kit/Line';
import { useReviewForm } from '../data/reviewCalls';
import { ReviewFrame } from '../parts/ReviewFrame';
import { Unread } from '../parts/Unread';
import { FormBody } from './FormBody';

export function ReviewFormScreen({ id }: { id: string }) {
  const ctx = useCtx(useNow());
  const { back } = useNav();
  const read = useReviewForm(id);
  const form = read.data;
  if (!form) {
    return (
      <ReviewFrame title={ctx.t('review360.title')}>
        <Unread read={read} error="review360.form_error" />
      </ReviewFrame>
    );
  }
  if (form.status === 'pending') return <FormBody ctx={ctx} id={id} form={form} onRefused={() => void read.reload()} />;
  return (
    <ReviewFrame
      title={run(form.person.name, ctx.lang)}
      top={<Line text={pick(form.roleTitle, ctx.lang)} variant="caption" />}
      bar={<StickyBar bottom={0} label={ctx.t('common.back')} onPress={back} />}
    >
      <Note tone="success" text={ctx.t('review360.already_sent')} />
    </ReviewFrame>
  );
}
