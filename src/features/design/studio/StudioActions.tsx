/*
 * Offers the actions of the request's current stage as buttons and opens a sheet for each.
 * Confirming builds one write, and `act` sends it and sorts the answer: done closes the sheet, a
 * faulty field keeps it open, and other refusals close it and leave a message above the buttons.
 * All sheets share one write state, and only `open` decides which of them is visible. When the
 * record moves on, the delivery sheet is replaced by an empty one.
 */
import { useState } from 'react';

import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { useRecordWrite } from '@/core/feature/useRecordWrite';
import { dateShort } from '@/core/format/when';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { DateField } from '@/ui/form/DateField';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';

import { ActionSheet } from '../desk/ActionSheet';
import type { KeyedFile } from '../desk/fileLimits';
import type { StudioBase } from '../desk/useBase';
import { AttachField } from '../form/AttachField';
import { TextField } from '../form/TextField';
import { DeliverSheet } from './DeliverSheet';
import type { StudioAction, StudioDetailView } from './studioDetailVM';
import { SHEET_TEXT_MAX, sheetFieldError, studioRefusal, studioWrites } from './studioWrites';

interface Props {
  readonly base: StudioBase;
  readonly id: string;
  readonly vm: StudioDetailView;
  readonly onRefused: () => void;
}

/** The buttons of a request's stage, each with its sheet. */
export function StudioActions({ base: { ctx, source }, id, vm, onRefused }: Props) {
  const { t } = ctx;
  const writes = studioWrites(source, id);
  // the title stays while the sheet slides out, though the action is gone by then
  const [{ open, title }, setSheet] = useState<{ open: StudioAction | null; title: string }>({ open: null, title: '' });
  // Stands on the page and not in a sheet, so it survives `close`; the next `show` clears it.
  const [message, setMessage] = useState<string | null>(null);
  // Null means that the designer has not chosen a day, and the requested one is proposed.
  const [day, setDay] = useState<string | null>(null);
  // Unlike the day, the note and the photos are not reset by `show`, so they are still there when
  // a sheet is opened again.
  const [note, setNote] = useState('');
  const [photos, setPhotos] = useState<readonly KeyedFile[]>([]);
  /** Another one empties the sheet for a new version. */
  const [delivery, setDelivery] = useState(0);
  const write = useRecordWrite({
    shown: vm.status,
    refusal: (failure) => studioRefusal(ctx, failure),
    onMoved() {
      close();
      // The number is the key of `DeliverSheet`: from 0 to 1 React mounts a new one, and the files
      // and message held by the old are gone.
      setDelivery(delivery + 1);
    },
  });
  // Also takes the notice away, which would otherwise greet the next sheet, since all of them show
  // the same one.
  function close(): void {
    write.refuse(null);
    setSheet({ open: null, title });
  }

  // The label of the button becomes both the title and, in the sheets built by `sheet`, the text
  // of the confirm button.
  function show(key: StudioAction, label: string): void {
    setSheet({ open: key, title: label });
    setDay(null);
    setMessage(null);
  }

  // True only for `done`. `DeliverSheet` empties itself on true, so every other end has to give
  // false.
  async function act(step: OnlineWrite): Promise<boolean> {
    const end = await write.send(step);
    if (end?.kind === 'done') close();
    // The version had arrived with an earlier attempt: the sheet closes with a message, yet the
    // result is false.
    if (end?.kind === 'earlier') {
      setMessage(t('design.version_arrived'));
      close();
    }
    if (end?.kind !== 'refused') return end?.kind === 'done';
    const { failure } = end;
    // The fault belongs to something in the sheet, so it stays open for a correction and no
    // message is put on the page.
    if (sheetFieldError(ctx, failure)) return false;
    setMessage(studioRefusal(ctx, failure) ?? t('sync.write_refused'));
    close();
    // after any other answer the source reads again by itself
    if (failure.kind === 'invalid') onRefused();
    return false;
  }

  // Busy and error are the same for every sheet; only `visible` depends on the key.
  const common = (key: StudioAction) => ({
    visible: open === key,
    title,
    busy: write.busy,
    error: write.notice,
    onClose: close,
  });
  // Takes a function, so that the write is built on confirming and not at each render.
  const sheet = (key: StudioAction, step: () => OnlineWrite) => ({
    ...common(key),
    confirm: title,
    onConfirm: () => void act(step()),
  });
  // If the request names the 12th and nothing is chosen, this is the 12th; choosing the 14th makes
  // it the 14th. With neither, accepting stays disabled.
  const date = day ?? vm.requestedDay;
  return (
    <>
      {message && <ErrorBanner text={message} />}
      {vm.onlineOnly && <Note text={vm.onlineOnly} />}
      {vm.actions.map(({ key, label }, at) => {
        // The first action is the prominent one, so the order of `vm.actions` decides which button
        // stands out.
        const Button = at === 0 ? PulseCta : GhostButton;
        return <Button key={key} label={label} onPress={() => show(key, label)} />;
      })}
      <ActionSheet {...sheet('accept', () => writes.accept(date, note))} body={vm.acceptNote} disabled={!date}>
        <DateField label={t('design.delivery_date')} value={date} display={dateShort(ctx, date)} onChange={setDay} />
        <TextField optional label={t('design.acceptance_note')} value={note} onChange={setNote} max={SHEET_TEXT_MAX} />
      </ActionSheet>
      <DeliverSheet
        key={delivery}
        {...common('upload_version')}
        ctx={ctx}
        next={vm.nextVersion}
        onSend={(...version) => act(writes.newVersion(...version))}
      />
      <ActionSheet {...sheet('deliver', () => writes.deliver(vm.stagedVersion))} body={t('design.requester_is_told')} />
      <ActionSheet {...sheet('mark_done', writes.markDone)} body={t('design.requester_is_told')} />
      <ActionSheet {...sheet('print_sent', writes.printSent)} />
      <ActionSheet
        {...sheet('print_delivered', () => writes.printDelivered(photos))}
        body={t('design.requester_is_told')}
      >
        <AttachField
          ctx={ctx}
          label={t('design.delivery_photo')}
          accepts="photos"
          max={1}
          value={photos}
          onChange={setPhotos}
        />
      </ActionSheet>
    </>
  );
}
