import { useState } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { baghdadDay } from '@/core/format/days';
import type { InvalidField } from '@/core/sync/pull/readState';
import { realPhotoPorts } from '@/ui/pick/attachPorts';
import { AttachSheet } from '@/ui/pick/AttachSheet';
import { PhotoSourceSheet, type PhotoSourceKey } from '@/ui/pick/PhotoSourceSheet';
import { pickActivityPhotos } from '@/ui/pick/pickActivityPhotos';

import { newFile } from '../data/formFiles';
import {
  checkLeave,
  draftFromLocal,
  errorsVM,
  initialDraft,
  isDayOff,
  type LeaveDraft,
  occupiedRanges,
  sendLeave,
} from '../data/leave';
import { PHOTOS_MAX } from '../data/limits';
import { useForm } from '../data/useForm';
import { useQuote } from '../data/useQuote';
import { quoteBlockVM } from '../model/leaveFormVM';
import { FormPage } from '../parts/FormPage';
import { LeaveForm } from '../parts/LeaveForm';
import { LEAVE_TYPE_OF } from '../requestKinds';
import type { ServicesView } from '../useServices';
import { useFilePick } from './useFilePick';
import { useOpenedServices } from './useOpenedServices';

interface Props {
  kind: string | null;
  /** The row of a leave to correct. */
  edit: string | null;
}

/** A leave of one day has one field for it, so its end is not wrong once more. */
const inFields = ({ span }: LeaveDraft, errors: readonly InvalidField[]): readonly InvalidField[] =>
  span === 'one' && errors.some(({ field }) => field === 'from')
    ? errors.filter(({ field }) => field !== 'to')
    : errors;

/** A new leave, or one that the server does not have yet. */
export function LeaveFormScreen(props: Props) {
  const services = useOpenedServices();
  return services && <OpenForm {...props} services={services} />;
}

function OpenForm({ kind, edit, services }: Props & { services: ServicesView }) {
  const { snapshot, data, inert } = services;
  const ctx = useCtx(services.now);
  const nav = useNav(inert);
  const form = useForm(services, 'leave.create', edit);
  const { editRow, editTarget } = form;
  const [draft, setDraft] = useState(() =>
    editRow ? draftFromLocal(editRow) : initialDraft(kind, baghdadDay(ctx.now)),
  );
  const [sheet, setSheet] = useState<'report' | 'photos' | null>(null);
  const change = (part: Partial<LeaveDraft>) => setDraft((before) => ({ ...before, ...part }));
  const report = useFilePick(services, form.filesNote, (file) => {
    change({ medical: newFile(file) });
    return null;
  });

  const { entry, from, to } = draft;
  const quote = useQuote(entry && from && to ? { leaveType: LEAVE_TYPE_OF[entry], from, to } : null);
  const occupied = snapshot.gated ? [] : occupiedRanges(snapshot.requests, snapshot.local);
  const check = checkLeave(draft, occupied, editTarget?.rowId);
  const refused = quote.status === 'invalid' ? quote.fields : [];
  const found = [...(form.tried ? check.errors : form.serverFields), ...refused];

  function onSend(): void {
    form.setTried();
    if (check.errors.length === 0) form.submit(() => sendLeave(form.sender, draft, editTarget));
  }

  async function pickPhotos(source: PhotoSourceKey): Promise<void> {
    if (inert) return;
    const { files, skipped } = await pickActivityPhotos(source, PHOTOS_MAX - draft.photos.length, realPhotoPorts);
    if (files.length + skipped === 0) return;
    setDraft((before) => ({ ...before, photos: [...before.photos, ...files.map(newFile)].slice(0, PHOTOS_MAX) }));
    report.setNote(skipped > 0 ? 'news.photos_skipped' : null);
  }

  return (
    <>
      <FormPage
        ctx={ctx}
        form={form}
        title={ctx.t(isDayOff(draft) ? 'common.leave_kind_work_day_off' : 'today.request_leave')}
        onSend={onSend}
      >
        <LeaveForm
          ctx={ctx}
          draft={draft}
          services={data}
          // once it is sent, the leave is in its own way
          errors={errorsVM(ctx, form.sent ? [] : inFields(draft, found), check.overlap)}
          quote={quoteBlockVM(ctx, draft, quote, data)}
          fileNote={report.note && ctx.t(report.note)}
          onChange={change}
          onPickReport={() => setSheet('report')}
          onPickPhotos={() => setSheet('photos')}
          onOpen={nav.replace}
        />
      </FormPage>
      <AttachSheet
        ctx={ctx}
        visible={sheet === 'report'}
        onClose={() => setSheet(null)}
        onPicked={report.pick}
        onPickError={report.fail}
      />
      <PhotoSourceSheet
        ctx={ctx}
        visible={sheet === 'photos'}
        onClose={() => setSheet(null)}
        onPicked={(source) => pickPhotos(source).catch(report.fail)}
      />
    </>
  );
}
