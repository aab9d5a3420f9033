import type { PropsWithChildren } from 'react';

import { PulseCta } from '@/ui/button/PulseCta';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { Act } from '../data/useAct';
import { ActError } from '../kit/ActError';

interface Props {
  title: string;
  act: Act;
  /** For an attempt that may have worked after all. */
  unsure: string;
  submit: string;
  disabled: boolean;
  onSubmit: () => void;
}

/** The fields of a sheet between its title and its one button. */
export const FormBody = ({ title, act, unsure, submit, disabled, onSubmit, children }: PropsWithChildren<Props>) => (
  <SheetBody>
    <Text variant="sheetTitle" accessibilityRole="header" style={{ color: tokens.textColors.primary }}>
      {title}
    </Text>
    {children}
    <ActError error={act.error} unsure={unsure} />
    <PulseCta label={submit} busy={act.busy} disabled={disabled} onPress={onSubmit} />
  </SheetBody>
);
