import { useState } from 'react';

import { isWithdrawn } from '@/core/feature/failureOf';
import { dateLong } from '@/core/format/when';
import { cryptoUuid } from '@/core/storage/randomValues';
import { clock } from '@/platform/clock/clock';
import { DateField } from '@/ui/form/DateField';
import { FormField } from '@/ui/form/FormField';
import { TextArea } from '@/ui/form/TextArea';
import { TextLine } from '@/ui/form/TextLine';
import { StickyBar } from '@/ui/page/StickyBar';

import { BrandField } from '../../kit/BrandField';
import { TITLE_MAX } from '../../kit/formErrors';
import { FormPage } from '../../kit/FormPage';
import { PhotoField } from '../../kit/PhotoField';
import { reuploadPicked } from '../../kit/photos';
import { reportWindow } from '../../kit/reportWindow';
import type { ActivitiesBase } from '../../kit/useBase';
import { useSaveForm } from '../../kit/useSaveForm';
import { ACTIVITIES_PATH } from '../../links';
import { activityWrites } from '../data/activityWrites';
import { draftFrom, initialDraft } from '../data/draft';
import { activityServerErrs, checkActivity, NOTES_MAX } from '../model/checks';
import { type ActivityReport, parseActivity } from '../report';

/** `report` is null for a new one. */
export function ActivityForm({ base, report }: { base: ActivitiesBase; report: ActivityReport | null }) {
  const { ctx, nav, boot } = base;
  const { t } = ctx;
  /** Of the report that the next save changes. */
  const [id, setId] = useState(report?.id ?? null);
  const first = () => (report ? draftFrom(report) : initialDraft(clock.now(), boot));
  const form = useSaveForm(ctx, first, checkActivity, 'events.activity_already_decided');
  const { draft, error, change } = form;

  async function save(): Promise<void> {
    if (!form.mayGo()) return;
    const writes = activityWrites(base.source, draft, form.uploads);
    let end = await form.send(id ? writes.edit(id) : writes.create());
    if (!id && end?.kind === 'earlier' && !end.isSame && !end.isElsewhere) {
      // the office has it as it was at first: what was corrected since follows
      const there = parseActivity(end.answer)?.id ?? null;
      setId(there);
      if (there) end = await form.send(writes.edit(there));
    }
    if (end?.kind === 'done') return nav.replace(ACTIVITIES_PATH);
    if (end?.kind !== 'refused') return;
    const { failure } = end;
    if (isWithdrawn(failure)) return nav.replace(ACTIVITIES_PATH);
    if (failure.fields.some(({ field, code }) => field === 'photo_file_ids' && code !== 'too_many'))
      form.put({ photos: reuploadPicked(draft.photos, cryptoUuid) });
    form.tellRefusal(activityServerErrs(failure.fields));
  }

  return (
    <FormPage
      base={base}
      title={t(report ? 'events.edit_activity' : 'events.post_activity')}
      banner={form.banner}
      bar={<StickyBar label={t('events.save')} busy={form.busy} bottom={0} onPress={() => void save()} />}
    >
      <FormField label={t('events.title')} error={error('title')}>
        <TextLine
          label={t('events.title')}
          value={draft.title}
          maxLength={TITLE_MAX}
          invalid={error('title') !== null}
          onChange={(title) => change({ title })}
        />
      </FormField>
      <BrandField
        ctx={ctx}
        brands={boot?.ownBrands ?? []}
        value={draft.brandId}
        error={error('brand')}
        onChange={(brandId) => change({ brandId })}
      />
      <FormField label={t('news.date')} error={error('date')}>
        <DateField
          inline
          label={t('news.date')}
          value={draft.date}
          display={dateLong(ctx, draft.date)}
          minimumDate={reportWindow(ctx.now).min}
          maximumDate={ctx.now}
          invalid={error('date') !== null}
          onChange={(date) => change({ date })}
        />
      </FormField>
      <FormField label={t('events.notes')} optional={t('common.optional')} error={error('notes')}>
        <TextArea
          label={t('events.notes')}
          value={draft.notes}
          maxLength={NOTES_MAX}
          onChange={(notes) => change({ notes })}
        />
      </FormField>
      <PhotoField
        ctx={ctx}
        photos={draft.photos}
        error={error('photos')}
        busy={form.busy}
        onChange={(photos) => change({ photos })}
      />
    </FormPage>
  );
}
