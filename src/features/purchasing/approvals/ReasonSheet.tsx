import { useState } from 'react';

import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';

import { ErrorText } from '../kit/ErrorText';
import { NoteField } from '../kit/NoteField';
import { PoSheet } from '../kit/PoSheet';

const REASON_MAX = 500;

interface Props {
  visible: boolean;
  title: string;
  danger: boolean;
  busy: boolean;
  notice: string | null;
  onClose: () => void;
  onConfirm: (text: string) => void;
}

/** What was typed is still there at the next opening. */
export function ReasonSheet({ danger, busy, notice, onConfirm, ...sheet }: Props) {
  const t = useT();
  const [text, setText] = useState('');
  const button = {
    label: sheet.title,
    disabled: busy || !text.trim() || text.length > REASON_MAX,
    onPress: () => onConfirm(text.trim()),
  };
  return (
    <PoSheet {...sheet}>
      <NoteField label={t('po.ap_reason')} value={text} onChange={setText} max={REASON_MAX} />
      <ErrorText text={notice} />
      {danger ? <GhostButton danger {...button} /> : <PulseCta busy={busy} {...button} />}
    </PoSheet>
  );
}
