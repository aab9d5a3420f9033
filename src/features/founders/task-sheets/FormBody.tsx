/*
 * Lays out a sheet's form: title, fields, error line and button. It keeps no state of its own; the
 * caller owns the fields and the write.
 */
import type { PropsWithChildren } from 'react';

import type { Write } from '@/core/feature/useWrite';
import { PulseCta } from '@/ui/button/PulseCta';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  title: string;
  /**
   * Gives both the notice above the button and its busy look, so it must be the same write that
   * onSubmit sends with.
   */
  write: Write;
  submit: string;
  disabled: boolean;
  onSubmit: () => void;
}

/** The fields of a sheet between its title and its one button. */
export const FormBody = ({ title, write, submit, disabled, onSubmit, children }: PropsWithChildren<Props>) => (
  <SheetBody>
    <Text variant="sheetTitle" accessibilityRole="header" style={{ color: tokens.textColors.primary }}>
      {title}
    </Text>
    {children}
    {write.notice && <ErrorLine text={write.notice} />}
    <PulseCta label={submit} busy={write.busy} disabled={disabled} onPress={onSubmit} />
  </SheetBody>
);
