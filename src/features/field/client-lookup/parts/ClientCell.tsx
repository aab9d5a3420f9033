import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { FlatChipRow } from '@/ui/form/FlatChipRow';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { StateCell } from '../../reading/StateCell';
import type { ClientListItem } from '../model/clientItems';
import type { ClientPeriodKey } from '../model/clientPeriod';
import { ClientHero, ClientRowCell, ClientTiles } from './clientCells';

interface ClientHandlers {
  readonly onOpen: (target: string) => void;
  readonly onRetry: () => void;
  /** The search has no periods. */
  readonly onPeriod?: (period: ClientPeriodKey) => void;
}

export const ClientCell = memo(function ClientCell({ item, h }: { item: ClientListItem; h: ClientHandlers }) {
  switch (item.type) {
    case 'hero':
      return <ClientHero vm={item.vm} />;
    case 'periods':
      return (
        <View style={styles.chips}>
          <FlatChipRow chips={item.chips} onSelect={(period) => h.onPeriod?.(period)} />
        </View>
      );
    case 'tiles':
      return <ClientTiles tiles={item.tiles} />;
    case 'section':
      return <SectionTitle title={item.text} />;
    case 'note':
      return (
        <Text variant="caption" style={styles.note}>
          {item.text}
        </Text>
      );
    case 'row':
      return <ClientRowCell vm={item.vm} first={item.first} last={item.last} onOpen={h.onOpen} />;
    default:
      return <StateCell item={item} onRetry={h.onRetry} />;
  }
});

const styles = StyleSheet.create({
  chips: { paddingVertical: 8 },
  note: { paddingVertical: 6, paddingHorizontal: 4, color: tokens.textColors.secondary },
});
