import type { PropsWithChildren } from 'react';

import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { FieldError } from '@/ui/form/FieldError';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Block } from './Block';

interface Props {
  readonly visible: boolean;
  readonly title: string;
  readonly body?: string | null;
  readonly confirm: string;
  /** The way out; "Cancel" without one. */
  readonly dismiss?: string;
  readonly busy: boolean;
  readonly disabled?: boolean;
  readonly error?: string | null;
  readonly onConfirm: () => void;
  readonly onClose: () => void;
}

/** A small form over a request. */
export function ActionSheet({
  visible,
  title,
  body,
  confirm,
  dismiss,
  busy,
  disabled,
  error,
  onConfirm,
  onClose,
  children,
}: PropsWithChildren<Props>) {
  const t = useT();
  const footer = (
    <Block gap={10}>
      <FieldError text={error} />
      <PulseCta label={confirm} busy={busy} disabled={disabled} onPress={onConfirm} />
      <GhostButton label={dismiss ?? t('common.cancel')} disabled={busy} onPress={onClose} />
    </Block>
  );
  return (
    <PulseSheet
      visible={visible}
      accessibilityLabel={title}
      onClose={onClose}
      footer={footer}
      scroll
      persistTaps
      avoidKeyboard
    >
      <SheetBody>
        <Text variant="sheetTitle" accessibilityRole="header">
          {title}
        </Text>
        {body ? (
          <Text variant="para" style={{ color: tokens.textColors.secondary }}>
            {body}
          </Text>
        ) : null}
        {children}
      </SheetBody>
    </PulseSheet>
  );
}
