import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Tile } from '@/ui/list/Tile';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';
import type { TileTone } from '@/ui/theme/tones';

import { Hair } from './Hair';
import { Pressed } from './Pressed';
import type { Target } from './readItem';
import { RowEnd } from './RowEnd';

/** The icons that view-models name, and the glyphs that stand for them. */
export const ICON = {
  users: 'users',
  box: 'grid',
  receipt: 'receipt',
  x: 'cross',
  chart: 'pulse',
  clock: 'clock',
  doc: 'doc',
  cal: 'cal',
  alert: 'alert',
  lock: 'lock',
  sync: 'refresh',
  pulse: 'pulse',
} as const;

export interface NavRow {
  readonly key: string;
  readonly icon: keyof typeof ICON;
  readonly tone: TileTone;
  readonly title: string;
  readonly meta: string | null;
  readonly meta2?: string | null;
  readonly target: Target;
}

interface Props {
  row: NavRow;
  first: boolean;
  onOpen: (target: string) => void;
}

/** A way to another screen. */
export const NavCell = memo(function NavCell({ row, first, onOpen }: Props) {
  const { icon, tone, title, meta, meta2, target } = row;
  return (
    <>
      <Hair show={!first} />
      <Pressed target={target} onOpen={onOpen} label={joinA11y(title, meta, meta2)}>
        {(pressed) => (
          <View style={[styles.row, pressed && styles.pressed]}>
            <Tile tone={tone} icon={ICON[icon]} />
            <View style={styles.texts}>
              <Text variant="label" weight="semibold" numberOfLines={2} style={styles.title}>
                {title}
              </Text>
              {meta ? (
                <Text variant="caption" numberOfLines={2} style={styles.quiet}>
                  {meta}
                </Text>
              ) : null}
              {meta2 ? (
                <Text variant="caption" numberOfLines={1} style={styles.quiet}>
                  {meta2}
                </Text>
              ) : null}
            </View>
            <RowEnd target={target} />
          </View>
        )}
      </Pressed>
    </>
  );
});

const { textColors } = tokens;
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    paddingVertical: 11,
    paddingHorizontal: 14,
  },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, gap: 2 },
  title: { color: textColors.primary },
  quiet: { color: textColors.secondary },
});
