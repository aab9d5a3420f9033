import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { BilingualName } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { Press } from '@/ui/button/Press';
import { RoundIcon } from '@/ui/button/RoundIcon';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Line, Rest } from '../desk/Block';
import { categoryIcon, nameIn } from '../desk/requestTexts';
import { ChoiceField } from './ChoiceField';

interface DesignType {
  readonly code: string;
  readonly label: BilingualName | null;
}

interface Props {
  readonly ctx: ViewContext;
  readonly title: string;
  readonly placeholder: string;
  readonly types: readonly DesignType[];
  readonly selected: string | null;
  readonly error: string | null;
  readonly onPick: (code: string) => void;
}

/** The type of a design or of a print, chosen from tiles. "Other" comes last, in a line of its own. */
export function TypeField({ ctx, title, placeholder, types, selected, error, onPick }: Props) {
  const [isOpen, setOpen] = useState(false);
  const labelOf = ({ code, label }: DesignType) => nameIn(ctx, label) || code;
  const chosen = types.find(({ code }) => code === selected);
  const ordered = [...types.filter(({ code }) => code !== 'other'), ...types.filter(({ code }) => code === 'other')];
  const close = () => setOpen(false);
  const header = (
    <View style={{ paddingBottom: 4 }}>
      <Line>
        <Rest>
          <Text variant="sheetTitle" accessibilityRole="header">
            {title}
          </Text>
        </Rest>
        <RoundIcon icon="cross" accessibilityLabel={ctx.t('design.close')} onPress={close} />
      </Line>
    </View>
  );
  return (
    <>
      <ChoiceField
        label={title}
        value={chosen ? labelOf(chosen) : null}
        placeholder={placeholder}
        error={error}
        onOpen={() => setOpen(true)}
      />
      <PulseSheet visible={isOpen} accessibilityLabel={title} onClose={close} header={header} scroll persistTaps>
        <View style={styles.grid}>
          {ordered.map((type) => (
            <Press
              key={type.code}
              accessibilityLabel={labelOf(type)}
              selected={type === chosen}
              dim={0.7}
              style={[styles.tile, type.code === 'other' && styles.wide, type === chosen && styles.chosen]}
              onPress={() => {
                onPick(type.code);
                close();
              }}
            >
              <LeaveIcon name={categoryIcon(type.code)} size={24} color={tokens.textColors.blueInk} />
              <Text variant="caption" weight="semibold" numberOfLines={2} style={{ textAlign: 'center' }}>
                {labelOf(type)}
              </Text>
            </Press>
          ))}
        </View>
      </PulseSheet>
    </>
  );
}

const styles = StyleSheet.create({
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: 10,
    paddingHorizontal: 20,
    paddingBottom: 16,
  },
  tile: {
    width: '48.5%',
    minHeight: 80,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    padding: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: tokens.line.hair,
    backgroundColor: tokens.surfaces.card,
  },
  wide: { width: '100%' },
  chosen: { borderColor: tokens.brand.trust, backgroundColor: tokens.tint.blue },
});
