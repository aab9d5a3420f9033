import { useState } from 'react';
import { View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Chevron } from '@/ui/list/Chevron';
import { PressRow } from '@/ui/list/PressRow';
import { tokens } from '@/ui/theme/tokens';

import { Block } from './Block';
import { layout } from './layout';
import { Line } from './Line';
import { PersonRow } from './PersonRow';

export interface HistoryLine {
  readonly key: string;
  readonly title: string;
  readonly meta: string | null;
}

interface Props {
  title: string;
  none: string;
  rows: readonly HistoryLine[];
  /** Always open. */
  fixed?: boolean;
}

export function HistoryBlock({ title, none, rows, fixed = false }: Props) {
  const [isOpen, setIsOpen] = useState(fixed);
  return (
    <Block title={fixed ? title : null}>
      {!fixed && (
        <PressRow accessibilityLabel={title} aria-expanded={isOpen} hitSlop={12} onPress={() => setIsOpen(!isOpen)}>
          <Line text={title} variant="heading" ink="primary" style={layout.grow} />
          {isOpen ? <LeaveIcon name="chevd" size={18} color={tokens.textColors.tertiary} /> : <Chevron />}
        </PressRow>
      )}
      {isOpen && rows.length === 0 && <Line text={none} ink="tertiary" />}
      {isOpen &&
        rows.map((row) => (
          <View key={row.key} style={layout.apart}>
            <PersonRow name={row.title} meta={row.meta} lines={0} />
          </View>
        ))}
    </Block>
  );
}
