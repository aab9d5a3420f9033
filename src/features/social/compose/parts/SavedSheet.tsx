import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { RoundIcon } from '@/ui/button/RoundIcon';
import { FieldError } from '@/ui/form/FieldError';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PressRow } from '@/ui/list/PressRow';
import { QuestionSheet } from '@/ui/sheet/QuestionSheet';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { look } from '../../kit/look';

interface Props {
  visible: boolean;
  title: string;
  rows: readonly { id: string; label: string; isUsed: boolean; onUse: () => void }[];
  error: string | null;
  onRemove: (id: string) => void;
  onClose: () => void;
}

/** What a brand has saved for its captions. The children add to it. */
export function SavedSheet({ rows, error, onRemove, children, ...sheet }: PropsWithChildren<Props>) {
  const t = useT();
  return (
    <QuestionSheet {...sheet} avoidKeyboard body={t('social.saved_hint')}>
      <View>
        {rows.map(({ id, label, isUsed, onUse }) => (
          <View key={id} style={[look.line, look.hairline]}>
            <PressRow
              accessibilityLabel={label}
              selected={isUsed}
              onPress={onUse}
              style={[look.fill, { minHeight: 48 }]}
            >
              <LeaveIcon
                name={isUsed ? 'check' : 'plus'}
                size={16}
                color={tokens.textColors[isUsed ? 'successInk' : 'secondary']}
              />
              <Text variant="label" style={[look.primary, look.shrink]}>
                {label}
              </Text>
            </PressRow>
            <RoundIcon
              icon="trash"
              accessibilityLabel={`${t('services.remove')} ${label}`}
              onPress={() => onRemove(id)}
            />
          </View>
        ))}
      </View>
      {children}
      <FieldError text={error} />
      <GhostButton label={t('design.close')} onPress={sheet.onClose} />
    </QuestionSheet>
  );
}
