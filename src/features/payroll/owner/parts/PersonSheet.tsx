import { type ComponentProps } from 'react';
import { View } from 'react-native';

import { run } from '@/core/format/names';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Note } from '@/ui/status/Note';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { personDetails } from '../model/personDetails';
import { AdjustForm } from './AdjustForm';
import { Section } from './Section';

interface Props extends ComponentProps<typeof AdjustForm> {
  visible: boolean;
  onClose: () => void;
  onClosed: () => void;
}

export function PersonSheet({ visible, onClose, onClosed, ...form }: Props) {
  const { ctx, row } = form;
  const name = run(row.name, ctx.lang);
  const { pay, work } = personDetails(ctx, row);
  return (
    <PulseSheet
      visible={visible}
      onClose={onClose}
      onClosed={onClosed}
      accessibilityLabel={name}
      scroll
      persistTaps
      avoidKeyboard
    >
      <SheetBody>
        <View style={{ alignItems: 'flex-start' }}>
          <Text variant="sheetTitle" accessibilityRole="header" style={{ color: tokens.textColors.primary }}>
            {name}
          </Text>
          {row.jobTitle && (
            <Text variant="meta" style={{ color: tokens.textColors.secondary }}>
              {row.jobTitle}
            </Text>
          )}
        </View>
        <Section {...pay} />
        {row.published ? <Note text={ctx.t('owner.payroll_err_payslip_exists')} /> : <AdjustForm {...form} />}
        <Section {...work} />
      </SheetBody>
    </PulseSheet>
  );
}
