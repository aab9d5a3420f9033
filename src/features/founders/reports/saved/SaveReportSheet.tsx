import { useState } from 'react';

import { type Send, useSend } from '@/core/feature/useSend';
import { stripIsolates } from '@/core/format/bidi';
import { cryptoUuid } from '@/core/storage/randomValues';
import { PulseCta } from '@/ui/button/PulseCta';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { TextLine } from '@/ui/form/TextLine';
import { useWhileLeaving } from '@/ui/looks/me/useWhileLeaving';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useBoardCopy } from '../../copy/useBoardCopy';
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
  const send = useSend();
  const shown = useWhileLeaving(target !== null, target);
  const title = t('founders.save_report');
  return (
    <PulseSheet
      scroll
      persistTaps
      visible={target !== null}
      accessibilityLabel={title}
      onClose={() => !send.busy && onClose()}
    >
      {shown && (
        <SheetBody>
          <Text variant="sheetTitle" accessibilityRole="header" style={{ color: tokens.textColors.primary }}>
            {title}
          </Text>
          <Form target={shown} send={send} onSaved={onClose} />
        </SheetBody>
      )}
    </PulseSheet>
  );
}

interface FormProps {
  target: ReportTarget;
  send: Send;
  onSaved: () => void;
}

function Form({ target, send: { busy, run }, onSaved }: FormProps) {
  const { key, filters, period } = target;
  const { t, r, lang } = useBoardCopy();
  const suggested = stripIsolates(r(savedTitleCopy(key, filters)));
  const [name, setName] = useState(suggested);
  // one for the whole sheet: after a lost answer a better name must not save a second report
  const [clientUuid] = useState(cryptoUuid);
  const [failed, setFailed] = useState(false);

  async function save(): Promise<void> {
    setFailed(false);
    try {
      if (await run(() => saveReport({ ...target, name }, clientUuid))) onSaved();
    } catch {
      setFailed(true);
    }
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
      {failed && <ErrorLine text={t('founders.act_error')} />}
      <PulseCta label={t('founders.save')} busy={busy} disabled={!name.trim()} onPress={() => void save()} />
    </>
  );
}
