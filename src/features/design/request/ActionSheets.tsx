import { useState } from 'react';

import type { Failure } from '@/core/feature/failureOf';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { useRecordWrite } from '@/core/feature/useRecordWrite';

import { ActionSheet } from '../desk/ActionSheet';
import { catalogRead } from '../desk/apiPaths';
import { calendarOf, categoryOf, parseCatalog } from '../desk/catalog';
import { refusalText } from '../desk/failureText';
import { COMMENT_FILES_MAX, type KeyedFile } from '../desk/fileLimits';
import type { RequestDetail } from '../desk/requestSchemas';
import { codePoints } from '../desk/requestTexts';
import { type DesignBase, useDesignRead } from '../desk/useBase';
import { AttachField } from '../form/AttachField';
import { CalendarView } from '../form/CalendarView';
import { dateRefusal, pickable, reasonText } from '../form/dayReason';
import { TextField } from '../form/TextField';
import type { ActionKey } from './detailVM';
import { approve, CANCEL_REASON_MAX, cancelRequest, repickDate, requestRevision, REVISION_MIN } from './requestActions';
import { BODY_MAX } from './requestWrites';
import { currentVersion } from './timeline';

interface Props {
  readonly base: DesignBase;
  readonly detail: RequestDetail;
  readonly open: ActionKey | null;
  readonly onClose: () => void;
  /** What the page says once the sheet is gone. */
  readonly onMessage: (message: string | null) => void;
}

/** The four things that a requester confirms. They stay mounted, so that what was typed outlasts a failed send. */
export function ActionSheets({ base, detail, open, onClose, onMessage }: Props) {
  const { ctx, source } = base;
  const { t } = ctx;
  const { id, status, brand, category: type } = detail.request;
  const [reason, setReason] = useState('');
  const [change, setChange] = useState('');
  const [picked, setPicked] = useState<readonly KeyedFile[]>([]);
  const [day, setDay] = useState<string | null>(null);
  const catalog = useDesignRead(base, open === 'pickDate' ? catalogRead(brand?.id ?? null) : null, parseCatalog);
  const category = categoryOf(catalog.data, type?.code);

  function refusal(failure: Failure): string | null {
    const code = dateRefusal(failure.fields);
    return code ? reasonText(ctx, code, category?.min_lead_days) : refusalText(ctx, failure);
  }
  const write = useRecordWrite({ shown: status, refusal, onMoved: taken });

  function close(): void {
    write.refuse(null);
    onClose();
  }
  function taken(): void {
    setChange('');
    setPicked([]);
    close();
  }

  async function act(action: OnlineWrite): Promise<void> {
    onMessage(null);
    const end = await write.send(action);
    if (end?.kind === 'done') taken();
    else if (end?.kind === 'refused' && end.failure.kind === 'conflict') {
      // the page has it as it stands now, and nothing is left to confirm
      onMessage(refusal(end.failure));
      close();
    } else if (end?.kind === 'refused') {
      setDay(null);
      catalog.refresh();
    }
  }

  const sheet = (key: ActionKey, action: () => OnlineWrite) => ({
    visible: open === key,
    busy: write.busy,
    error: write.notice,
    onClose: close,
    onConfirm: () => void act(action()),
  });
  const changeSheet = sheet('change', () => requestRevision(source, id, change, picked));
  const isShort = codePoints(change.trim()) < REVISION_MIN;
  return (
    <>
      <ActionSheet
        {...sheet('approve', () => approve(source, id))}
        title={t('design.approve_version_q', { version: currentVersion(detail)?.version_no ?? 1 })}
        body={t('design.the_request_closes_and_tarvo_is')}
        confirm={t('design.approve_design')}
        dismiss={t('design.not_yet')}
      />
      <ActionSheet
        {...sheet('cancel', () => cancelRequest(source, id, reason))}
        title={t('design.cancel_this_request')}
        body={t('design.it_stays_in_your_history_as')}
        confirm={t('design.cancel_request')}
        dismiss={t('design.keep_it')}
      >
        <TextField
          optional
          label={t('design.reason')}
          placeholder={t('design.e_g_the_launch_moved')}
          value={reason}
          onChange={setReason}
          max={CANCEL_REASON_MAX}
        />
      </ActionSheet>
      <ActionSheet
        {...changeSheet}
        title={t('design.ask_for_a_change')}
        confirm={t('design.send_change')}
        onConfirm={() =>
          isShort ? write.refuse(t('design.min_chars', { min: REVISION_MIN })) : changeSheet.onConfirm()
        }
      >
        <TextField label={t('design.what_should_change')} value={change} onChange={setChange} max={BODY_MAX} />
        <AttachField
          ctx={ctx}
          label={t('design.attachments')}
          accepts="papers"
          max={COMMENT_FILES_MAX}
          value={picked}
          onChange={setPicked}
        />
      </ActionSheet>
      <ActionSheet
        {...sheet('pickDate', () => repickDate(source, id, day ?? ''))}
        title={t('design.pick_a_new_date')}
        confirm={t('design.send_new_date')}
        disabled={!pickable(calendarOf(ctx.now, catalog.data, category), day)}
      >
        <CalendarView ctx={ctx} read={catalog} category={category} selected={day} onPick={setDay} />
      </ActionSheet>
    </>
  );
}
