import { useState } from 'react';

import { stripIsolates } from '@/core/format/bidi';
import { PulseCta } from '@/ui/button/PulseCta';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { TextLine } from '@/ui/form/TextLine';
import { useWhileLeaving } from '@/ui/looks/me/useWhileLeaving';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { useFoundersWrite } from '../../data/foundersWrite';
import { FieldLabel } from '../../kit/FieldLabel';
import { ContextLine } from '../../kit/IconNote';
import { Quiet } from '../../kit/Quiet';
import { alwaysCopy } from '../../report-wire/reportKeys';
import { savedTitleCopy } from './savedCopy';
import { type ReportTarget, saveReport } from './savedReport';

const MAX_NAME = 120;

interface Props {
  /** The report to save; null while the sheet is closed. */
  target: ReportTarget | null;
  onClose: () => void;
}

export function SaveReportSheet({ target, onClose }: Props) {
  const { t } = useBoardCopy();
  const shown = useWhileLeaving(target !== null, target);
  const title = t('founders.save_report');
  return (
    <PulseSheet scroll persistTaps visible={target !== null} accessibilityLabel={title} onClose={onClose}>
      {shown && (
        <SheetBody>
          <Text variant="sheetTitle" accessibilityRole="header" style={{ color: tokens.textColors.primary }}>
            {title}
          </Text>
          <Form target={shown} onSaved={onClose} />
        </SheetBody>
      )}
    </PulseSheet>
  );
}

interface FormProps {
  target: ReportTarget;
  onSaved: () => void;
}

function Form({ target, onSaved }: FormProps) {
  const { key, filters, period } = target;
  const { t, r, lang } = useBoardCopy();
  const suggested = stripIsolates(r(savedTitleCopy(key, filters)));
  const [name, setName] = useState(suggested);
  const { busy, notice, send } = useFoundersWrite();

  async function save(): Promise<void> {
    if ((await send(saveReport({ ...target, name })))?.kind === 'done') onSaved();
  }
  return (
    <>
      <FieldLabel text={t('founders.saved_name')} />
      <TextLine
        label={t('founders.saved_name')}
        value={name}
        placeholder={suggested}
        maxLength={MAX_NAME}
        onChange={setName}
      />
      <ContextLine icon="repeat" text={r(alwaysCopy(key, period, lang))} />
      <Quiet text={t('founders.saved_live_note')} />
      {notice && <ErrorLine text={notice} />}
      <PulseCta label={t('founders.save')} busy={busy} disabled={!name.trim()} onPress={() => void save()} />
    </>
  );
}
