/*
 * Draws a labelled row that acts as one switch: the press belongs to the whole row, and the Switch
 * at its end just shows `on`. It keeps no state, so nothing changes on screen until the parent
 * passes a new `on`.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { Switch } from '@/ui/form/Switch';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';

import { look } from './look';

interface Props {
  label: string;
  /**
   * Null or empty draws no second line.
   */
  sub?: string | null;
  lead?: ReactNode;
  /** What the eye reads in `lead`. */
  leadText?: string;
  on: boolean;
  disabled?: boolean;
  /**
   * Carries no value: the parent works out the new state from its own.
   */
  onChange: () => void;
}

export function ToggleRow({ label, sub, lead, leadText, on, disabled = false, onChange }: Props) {
  return (
    <PressRow
      accessibilityRole="switch"
      accessibilityLabel={joinA11y(leadText, label, sub)}
      selected={on}
      disabled={disabled}
      onPress={onChange}
      style={[look.row, disabled && { opacity: 0.6 }]}
    >
      {lead ? <View {...hidden()}>{lead}</View> : null}
      <View style={look.fill}>
        <Text variant="label" style={look.primary}>
          {label}
        </Text>
        {sub ? (
          <Text variant="caption" style={look.secondary}>
            {sub}
          </Text>
        ) : null}
      </View>
      <Switch on={on} />
    </PressRow>
  );
}
