import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import type { IconName } from '@/ui/icon/glyphs';

import { QuestionSheet, type QuestionSheetProps } from './QuestionSheet';

interface Props extends QuestionSheetProps {
  /** On the button that does it. */
  confirm: string;
  icon?: IconName;
  /** Without it the sheet is a notice with one button. */
  cancel?: string;
  /** It is being done: nothing can be pressed, and the sheet cannot be left. */
  busy?: boolean;
  onConfirm: () => void;
}

/** Asks before something is done. */
export function ConfirmSheet({ confirm, icon, cancel, busy = false, onConfirm, onClose, ...sheet }: Props) {
  return (
    <QuestionSheet {...sheet} onClose={() => busy || onClose()}>
      <PulseCta label={confirm} icon={icon} busy={busy} onPress={onConfirm} />
      {cancel ? <GhostButton label={cancel} disabled={busy} onPress={onClose} /> : null}
    </QuestionSheet>
  );
}
