import { useRef } from 'react';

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
import { reportWindow } from '../../kit/reportWindow';
import { realSavePorts } from '../../kit/saving';
import type { ActivitiesBase } from '../../kit/useBase';
import { useSaveForm } from '../../kit/useSaveForm';
import { ACTIVITIES_PATH } from '../../links';
import { draftFrom, initialDraft, saveActivity } from '../data/saveActivity';
import { activityServerErrs, checkActivity, NOTES_MAX } from '../model/checks';
import type { ActivityReport } from '../report';

/** `report` is null for a new one. */
export function ActivityForm({ base, report }: { base: ActivitiesBase; report: ActivityReport | null }) {
  const { ctx, nav, boot } = base;
  const { t } = ctx;
  const sent = useRef({ editId: report?.id ?? null, key: null as string | null });
  const first = () => (report ? draftFrom(report) : initialDraft(clock.now(), boot));
  const form = useSaveForm(ctx, first, checkActivity, 'events.activity_couldnt_save');
  const { draft, error, change } = form;

  async function save(): Promise<void> {
    const outcome = await form.submit(() => {
      const { editId, key } = sent.current;
      const clientUuid = (sent.current.key ??= cryptoUuid());
      return saveActivity(
        { draft, editId, clientUuid, again: key !== null, mint: cryptoUuid },
        realSavePorts(base.source),
      );
    });
    if (!outcome) return;
    sent.current.editId ??= outcome.id ?? null;
    switch (outcome.kind) {
      case 'saved':
      case 'gone':
        return nav.replace(ACTIVITIES_PATH);
      case 'not_editable':
        return form.setBanner('events.activity_already_decided');
      case 'invalid':
        sent.current.key = null; // nothing was saved under it
        return form.tellRefusal(activityServerErrs(outcome.fields));
      default:
        return form.tellFailure(outcome.kind);
    }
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
