import { type ReactNode, useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { PulseCta } from '@/ui/button/PulseCta';
import { Field } from '@/ui/form/Field';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { REJECT_MAX } from '../decisionActions';
import { SheetHeading } from './SheetHeading';

interface Props {
  ctx: ViewContext;
  /** Of the requester. */
  name: string;
  error: string | null;
  visible: boolean;
  /** The approval carries the owner's signature. */
  signs: boolean;
  onSend: (note: string) => void;
  onClose: () => void;
  /** Stands above the button. */
  children?: ReactNode;
}

/** The last look before an approval, with room for a note. */
export function ApproveSheet({ ctx, name, error, visible, signs, onSend, onClose, children }: Props) {
  const [note, setNote] = useState('');
  const title = name ? ctx.t('inbox.approve_name', { name }) : ctx.t('inbox.approve_request');
  return (
    <PulseSheet visible={visible} onClose={onClose} scroll persistTaps accessibilityLabel={title}>
      <SheetBody>
        <SheetHeading title={title} />
        {error && <ErrorBanner text={error} />}
        <Field
          label={ctx.t('inbox.note_if_you_like')}
          value={note}
          multiline
          numberOfLines={3}
          maxLength={REJECT_MAX}
          onChangeText={setNote}
        />
        {children}
        <PulseCta
          icon={signs ? 'pencil' : 'check'}
          label={ctx.t(signs ? 'inbox.sign_and_approve' : 'common.approve')}
          onPress={() => onSend(note)}
        />
      </SheetBody>
    </PulseSheet>
  );
}
