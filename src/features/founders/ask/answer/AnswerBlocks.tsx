/*
 * Draws an answer as a column, with one component for each type of block. `AnswerBlocks` hands
 * everything but the list on to `Block`, which picks the component by `type`. Presses go the other
 * way, through `onFile` and `onItem`, to whoever shows the answer. The only state that comes in
 * from outside is `busyFile`.
 */
import { StyleSheet, View } from 'react-native';

import { useNow } from '@/core/feature/useNow';
import { isolateRuns, isolateText } from '@/core/format/bidi';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { REPORT_COLORS } from '../../kit/palette';
import { sourcesFooter } from '../copy/views';
import type { AnswerBlock, AnswerFile, BlockOf } from '../data/answer';
import { AnswerTable } from './AnswerTable';
import { ChartCard } from './ChartCard';
import { CompareCard } from './CompareCard';
import { FileRow } from './FileRow';
import type { AnswerItemPress } from './itemPress';
import { RankingCard } from './RankingCard';
import { Tiles } from './Tiles';

interface Props {
  blocks: readonly AnswerBlock[];
  /** They lie on a card already. */
  sunken?: boolean;
  /**
   * Without it the files are not drawn at all, rather than drawn as rows that do nothing.
   */
  onFile?: (file: AnswerFile) => void;
  /** The `export_id` of the file that is being shared. */
  busyFile: string | null;
  /** A row was held down. */
  onItem?: (press: AnswerItemPress) => void;
}

export const AnswerBlocks = ({ blocks, ...rest }: Props) => (
  <View style={styles.column}>
    {blocks.map((block, at) => (
      // an answer never changes its order
      // eslint-disable-next-line react/no-array-index-key
      <Block key={at} block={block} {...rest} />
    ))}
  </View>
);

/**
 * Not every block uses every prop: `sunken` reaches the tiles alone, and `onItem` the rankings and
 * tables, whose rows can be held down.
 */
function Block({ block, sunken = false, onFile, busyFile, onItem }: Omit<Props, 'blocks'> & { block: AnswerBlock }) {
  const { lang } = useBoardCopy();
  switch (block.type) {
    case 'headline':
      return (
        <Text variant="stateTitle" accessibilityRole="header" style={styles.headline}>
          {isolateText(block.text)}
        </Text>
      );
    case 'tiles':
      return <Tiles tiles={block.tiles} sunken={sunken} />;
    case 'compare':
      return <CompareCard block={block} />;
    case 'ranking':
      return <RankingCard block={block} onItem={onItem} />;
    case 'chart':
      return <ChartCard block={block} />;
    case 'table':
      return <AnswerTable block={block} onItem={onItem} />;
    case 'note':
      return (
        <Text variant="note" style={styles.note}>
          {isolateRuns(block.text, lang)}
        </Text>
      );
    case 'sources':
      return <Sources block={block} />;
    // Whatever has no case above is taken for a list of files. A new type of block needs its own
    // case, or `block.items` no longer compiles unless that type has such items too.
    default:
      // `busyFile` is compared with each `export_id`, so only the file being shared looks busy;
      // with null none does.
      return onFile ? (
        <View style={styles.files}>
          {block.items.map((file) => (
            <FileRow key={file.export_id} item={file} busy={busyFile === file.export_id} onPress={() => onFile(file)} />
          ))}
        </View>
      ) : null;
  }
}

function Sources({ block }: { block: BlockOf<'sources'> }) {
  const { t, lang } = useBoardCopy();
  // `useNow` is called here, ahead of the early return, so the hooks run in the same order whether
  // or not there is a line.
  const line = sourcesFooter(block, lang, t, useNow());
  if (!line) return null;
  // Dot and text are one element to a screen reader. The label adds the heading, which is not on
  // screen, and holds the whole line even where the text is cut after two.
  return (
    <View accessible accessibilityLabel={`${t('founders.ask_sources')}: ${line}`} style={styles.sources}>
      <View style={styles.dot} />
      <Text variant="micro" weight="regular" numberOfLines={2} style={styles.sourcesText}>
        {line}
      </Text>
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  column: { gap: 12 },
  headline: { alignSelf: 'stretch', color: textColors.primary },
  note: { alignSelf: 'stretch', color: textColors.secondary },
  files: { gap: 8 },
  sources: { flexDirection: 'row', alignItems: 'center', gap: 7 },
  dot: { width: 5, height: 5, borderRadius: 3, backgroundColor: REPORT_COLORS.ink3 },
  sourcesText: { flex: 1, color: textColors.tertiary },
});
