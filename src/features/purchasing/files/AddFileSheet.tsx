/*
 * Lets the user bring in one document, by scan, from the photo library or as a PDF, name its type
 * and send it. A picked file is ready at once, while scanned pages gather until they are joined
 * into one PDF. Submitting checks what was brought, then hands the file and the `send` function to
 * the caller, whose answer decides whether the sheet closes. Bringing and sending each have their
 * own busy state, and each holds the other back.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';

import type { SendEnd } from '@/core/feature/onlineWrite';
import { useSend } from '@/core/feature/useSend';
import type { Write } from '@/core/feature/useWrite';
import { isolate, isolateText } from '@/core/format/bidi';
import { formatBytes } from '@/core/format/formatBytes';
import type { TextKey, Translate } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { LinkButton } from '@/ui/button/LinkButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { FormField } from '@/ui/form/FormField';
import { TextLine } from '@/ui/form/TextLine';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { canPickPdf } from '@/ui/pick/attachPorts';

import { reasonKey } from '../data/failure';
import type { UploadFile } from '../data/multipart';
import { ChipChoice } from '../kit/Chip';
import { ErrorText } from '../kit/ErrorText';
import { ListLine } from '../kit/ListLine';
import { box, TONES } from '../kit/look';
import { PoSheet } from '../kit/PoSheet';
import { Meta } from '../kit/PoText';
import { usePoWrite } from '../kit/usePoWrite';
import { cleanOtherName, docChips, type DocType, fileKind, otherFileName } from '../model/files';
import { pickFile, scanPages, scanToFile } from './bringFile';
import { KindBadge } from './FileRowView';

export interface AddedFile {
  readonly file: UploadFile;
  readonly docType: DocType;
  /**
   * Set only when the user chose the type `other`; it is the cleaned name they typed, and the
   * file's name is then built from it too.
   */
  readonly subtype?: string;
}

interface Props {
  visible: boolean;
  onClose: () => void;
  /** Tells where the file goes. */
  where: string;
  /**
   * Takes the place of the user's choice: the type chips are hidden, and so is the name field that
   * belongs to `other`.
   */
  fixedType?: DocType;
  submitKey?: TextKey;
  /** Gives how it ended, when it sends anything: the sheet stays open with its file until that went through. */
  onSubmit: (added: AddedFile, send: Write['send']) => Promise<SendEnd | null> | void;
  refusal?: (t: Translate, failure: unknown) => string | null;
  extra?: ReactNode;
  /** Keeps the sheet from sending while the fields in `extra` are not valid. */
  disabled?: boolean;
}

/**
 * Each source with its icon. The first word also builds the text keys `po.src_…` and
 * `po.src_…_body`, so a new source needs both texts and a branch in `run`.
 */
const SOURCES = [
  ['scan', 'camera'],
  ['library', 'image'],
  ['pdf', 'doc'],
] as const;

/**
 * Shows the chips that `docChips` picks for the current value, with a link for the rest while some
 * are hidden. Once opened, the full set stays until the form goes away.
 */
function TypeChoice({ value, onChange }: { value: DocType; onChange: (type: DocType) => void }) {
  const t = useT();
  const [showAll, setShowAll] = useState(false);
  const { chips, hidden } = docChips(value, showAll);
  return (
    <FormField label={t('po.doc_type')}>
      <ChipChoice
        label={t('po.doc_type')}
        items={chips.map((key) => ({ key, label: t(`po.doc_${key}`) }))}
        value={value}
        onChange={onChange}
      />
      {!showAll && hidden > 0 && <LinkButton small label={t('po.doc_more')} onPress={() => setShowAll(true)} />}
    </FormField>
  );
}

function Form({ onClose, where, fixedType, submitKey = 'po.upload', onSubmit, refusal, extra, disabled }: Props) {
  const t = useT();
  const { notice, refuse, send } = usePoWrite(refusal);
  // a letter goes out in two steps, and one tap begins both
  const { busy, run: submitOnce } = useSend();
  // Separate from the sending state, so that bringing a file disables the send button without
  // showing it as busy.
  const picking = useSend();
  const [file, setFile] = useState<UploadFile | null>(null);
  // Addresses of scanned pages that are not yet in a file. While there are any, nothing can be
  // sent.
  const [pages, setPages] = useState<readonly string[]>([]);
  const [chosen, choose] = useState<DocType>('invoice');
  const [otherName, setOtherName] = useState('');
  const asksName = !fixedType && chosen === 'other';

  // Clears the pages as well: after joining they are inside the file, and after picking another
  // file they are given up. Left in place, they would make `submit` refuse the new file.
  function take(picked: UploadFile): void {
    setFile(picked);
    setPages([]);
  }
  // Every way of bringing a file runs through here. The old notice goes first, nothing starts
  // while a send is running, and what the work throws, such as a file over the size limit, becomes
  // a notice.
  const bring = (work: () => Promise<void>) => {
    refuse(null);
    if (!busy) void picking.run(work).catch((error: unknown) => refuse(t(reasonKey(error))));
  };
  async function run(source: (typeof SOURCES)[number][0]): Promise<void> {
    if (source === 'scan') {
      const more = await scanPages();
      // Adds to the pages held now, not to those from before the scan was awaited. A scan of two
      // pages and then one of three leaves five, in that order.
      return setPages((earlier) => [...earlier, ...more]);
    }
    const picked = await pickFile(source);
    // A cancelled pick changes nothing, so a file brought earlier stays.
    if (picked === 'bad_file') refuse(t('po.bad_file'));
    else if (picked !== 'cancelled') take(picked);
  }

  async function submit(): Promise<void> {
    const subtype = asksName ? cleanOtherName(otherName) : '';
    // Comes before the check for a file: an earlier file may still be held while new pages wait,
    // and sending it would silently leave those pages out.
    if (pages.length > 0) return refuse(t('po.need_file_scan'));
    if (!file) return refuse(t('po.need_file'));
    if (asksName && !subtype) return refuse(t('po.need_doc_name'));
    // Without a typed name the file goes out as it is, and `subtype` is left out altogether
    // instead of being sent empty.
    const named = subtype ? { file: { ...file, name: otherFileName(subtype, file.name) }, subtype } : { file };
    const isOver = await submitOnce(async () => {
      const end = await onSubmit({ ...named, docType: fixedType ?? chosen }, send);
      // `undefined` means that the caller had nothing to send, which counts as finished. `null`,
      // or an end of any kind but `done`, keeps the sheet open with its file for another try.
      return end === undefined || end?.kind === 'done';
    });
    if (isOver) onClose();
  }

  return (
    <>
      <Meta>{where}</Meta>
      <View style={box.tight}>
        {SOURCES.filter(([source]) => source !== 'pdf' || canPickPdf()).map(([source, icon]) => (
          <ListLine
            key={source}
            title={t(source === 'scan' && pages.length > 0 ? 'po.src_scan_more' : `po.src_${source}`)}
            sub={t(`po.src_${source}_body`)}
            leading={<PulseIcon name={icon} size={22} color={TONES.blue.ink} />}
            onPress={() => bring(() => run(source))}
          />
        ))}
      </View>
      {pages.length > 0 && (
        <GhostButton
          icon="check"
          label={t('po.scan_join', { count: pages.length })}
          disabled={picking.busy}
          onPress={() => bring(async () => take(await scanToFile(pages)))}
        />
      )}
      {file && (
        <ListLine
          leading={<KindBadge kind={fileKind(file.name)} />}
          title={isolateText(file.name)}
          sub={isolate(formatBytes(file.bytes.length))}
        />
      )}
      {!fixedType && <TypeChoice value={chosen} onChange={choose} />}
      {asksName && (
        <TextLine
          label={t('po.doc_name')}
          placeholder={t('po.doc_name')}
          value={otherName}
          onChange={setOtherName}
          maxLength={80}
        />
      )}
      {extra}
      <ErrorText text={notice} />
      <PulseCta label={t(submitKey)} busy={busy} disabled={disabled || picking.busy} onPress={() => void submit()} />
    </>
  );
}

/** The one way in for a document. It starts empty at each opening. */
export const AddFileSheet = (props: Props) => (
  <PoSheet visible={props.visible} title={useT()('po.add_file')} onClose={props.onClose}>
    <Form {...props} />
  </PoSheet>
);
