import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { rtlText } from '@/core/format/direction';
import type { IconName } from '@/ui/icon/glyphs';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';
import type { TileTone } from '@/ui/theme/tones';

import { Chevron } from './Chevron';
import { PressRow } from './PressRow';
import { Tile } from './Tile';

interface Props {
  tile: TileTone;
  icon: IconName;
  title: string;
  meta?: string | null;
  /** Beside the title, or under it where there is no room. */
  trailing?: ReactNode;
  /** In place of the chevron. */
  end?: ReactNode;
  /** Handed back to `onOpen`; a row without one opens nothing. */
  target?: string | null;
  onOpen?: (target: string) => void;
  below?: ReactNode;
  chevron?: boolean;
  /** Read after title and meta, for what only the eye gets from `trailing`. */
  a11yExtra?: string | null;
  /** The words of `below`. */
  a11yBelow?: string | null;
  alignTop?: boolean;
  /** 0 shows the whole text. */
  metaLines?: number;
}

/** Between a title and what trails it; under `titleBasis` the trailing part goes to a line of its own. */
export const TITLE_PILL = { gap: 8, titleBasis: 128 } as const;

export function rowAffordance(target: string | null | undefined): { pressable: boolean; chevron: boolean } {
  const opens = Boolean(target);
  return { pressable: opens, chevron: opens };
}

/** The list row of the shared set. Lists run to thousands of rows, so it draws again only for new props. */
export const Row = memo(function Row(props: Props) {
  const { title, meta, a11yExtra, a11yBelow, target, onOpen, alignTop = false } = props;
  const { flat } = useFinish();
  const affordance = rowAffordance(target);
  return (
    <PressRow
      accessibilityLabel={joinA11y(title, meta, a11yExtra, a11yBelow)}
      onPress={target && onOpen ? () => onOpen(target) : undefined}
      style={[flat ? styles.flat : styles.raised, alignTop && styles.top]}
    >
      <Content {...props} flat={flat} opens={affordance.chevron} />
    </PressRow>
  );
});

interface ContentProps extends Props {
  flat: boolean;
  opens: boolean;
}

function Content({ tile, icon, title, meta, trailing, end, below, flat, opens, ...rest }: ContentProps) {
  const { chevron = true, metaLines = 2 } = rest;
  return (
    <>
      <Tile tone={tile} icon={icon} />
      <View style={styles.column}>
        <View style={styles.titleLine}>
          <Text
            variant={flat ? 'label' : 'body'}
            weight="semibold"
            numberOfLines={2}
            style={trailing ? styles.titleBeside : styles.title}
          >
            {title}
          </Text>
          {trailing}
        </View>
        {meta ? (
          <Text
            variant={flat ? 'caption' : 'meta'}
            weight={flat ? 'regular' : undefined}
            numberOfLines={metaLines > 0 ? metaLines : undefined}
            style={flat ? styles.flatMeta : styles.meta}
          >
            {meta}
          </Text>
        ) : null}
        {below}
      </View>
      {end ? <View style={styles.end}>{end}</View> : chevron && opens && <Chevron />}
    </>
  );
}

const { primary, secondary } = tokens.textColors;
// words in the other language must not turn a line around
const title = { ...rtlText, flexGrow: 1, flexShrink: 1, flexBasis: TITLE_PILL.titleBasis, color: primary } as const;
const styles = StyleSheet.create({
  raised: { minHeight: 64, paddingVertical: 10, paddingHorizontal: 14 },
  flat: { minHeight: 64, paddingVertical: 14, paddingHorizontal: 16 },
  top: { alignItems: 'flex-start', paddingVertical: 14 },
  column: { flex: 1, minWidth: 0 },
  titleLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: TITLE_PILL.gap, rowGap: 4 },
  title,
  titleBeside: { ...title, minWidth: TITLE_PILL.titleBasis },
  meta: { ...rtlText, color: secondary },
  flatMeta: { ...rtlText, color: secondary, marginTop: 2 },
  end: { flexShrink: 0 },
});
