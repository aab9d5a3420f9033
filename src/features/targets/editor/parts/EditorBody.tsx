/*
 * Draws the body of either target editor from a finished view model: notes, banner, totals, then
 * one row of pieces for each product. It holds no state. A typed figure goes out through onChange,
 * a chosen scope through onScope, and the page changes when the caller passes a new view model.
 * Parts whose text is null are left out, which is how the brand editor comes to show less.
 */
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { SegmentTrack } from '@/ui/form/Segmented';
import { PulseCard } from '@/ui/list/PulseCard';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { PiecesRow } from '../../kit/PiecesRow';
import type { Pieces } from '../../pieces';
import { parseTyped, type TargetScope } from '../model/editor';
import type { TargetEditorView, TotalsView } from '../model/editorVM';

/**
 * The view model and the callbacks work in pairs: the scope switch needs both seg and onScope, and
 * the way back needs both its label and onBackToStanding. Passing one without the other shows
 * nothing.
 */
interface Props {
  vm: TargetEditorView;
  banner: string | null;
  /** The same function at every render. */
  onChange: (sku: string, pieces: Pieces) => void;
  /** Only one person's targets have a scope, and a way back to what holds every month. */
  scope?: TargetScope;
  onScope?: (scope: TargetScope) => void;
  onBackToStanding?: () => void;
}

/**
 * Sets the order of the segments; the words for them come from the view model.
 */
const SCOPES = ['standing', 'month'] as const;

export function EditorBody({ vm, banner, onChange, scope, onScope, onBackToStanding }: Props) {
  const { subtitle, seg, monthNote, team, lastMonth, back } = vm;
  return (
    <View style={styles.page}>
      {subtitle ? <Quiet text={subtitle} /> : null}
      {seg && onScope && (
        <SegmentTrack
          segments={SCOPES.map((value) => ({ value, label: seg[value], selected: value === scope }))}
          onSelect={onScope}
        />
      )}
      {monthNote ? (
        <Text variant="note" style={styles.note}>
          {monthNote}
        </Text>
      ) : null}
      {banner ? <ErrorBanner text={banner} /> : null}
      <Totals vm={vm.totals} />
      {team ? <Quiet text={team} /> : null}
      <View>
        <SectionTitle title={vm.sectionTitle} />
        <PulseCard>
          {vm.rows.map((row, at) => (
            <PiecesRow key={row.sku} {...row} first={at === 0} parse={parseTyped} onChange={onChange} />
          ))}
        </PulseCard>
      </View>
      {lastMonth ? <Quiet text={lastMonth} /> : null}
      {back && onBackToStanding ? <GhostButton label={back} onPress={onBackToStanding} /> : null}
    </View>
  );
}

const Quiet = ({ text }: { text: string }) => (
  <Text variant="caption" style={styles.quiet}>
    {text}
  </Text>
);

/**
 * The polite live region lets a screen reader on Android announce new totals after what it is
 * already saying, as they change with the typing. Without a value the pieces tile fills the row
 * alone.
 */
function Totals({ vm: { pieces, piecesLabel, value, valueLabel, partial } }: { vm: TotalsView }) {
  return (
    <View accessibilityLiveRegion="polite" style={styles.totals}>
      <View style={styles.tiles}>
        <TotalsTile figure={pieces} caption={piecesLabel} />
        {value === null ? null : <TotalsTile figure={value} caption={valueLabel} />}
      </View>
      {partial ? <Quiet text={partial} /> : null}
    </View>
  );
}

const TotalsTile = ({ figure, caption }: { figure: string; caption: string | null }) => (
  <PulseCard style={styles.tile}>
    <Figure size={24} color={textColors.primary} numberOfLines={1} adjustsFontSizeToFit>
      {figure}
    </Figure>
    {caption ? (
      <Text variant="caption" style={styles.caption}>
        {caption}
      </Text>
    ) : null}
  </PulseCard>
);

/**
 * The components above read these constants when they render, by which time the module has been
 * evaluated. Rendering one of them while the module loads would fail.
 */
const { textColors, status } = tokens;
const styles = StyleSheet.create({
  page: { gap: 14 },
  quiet: { paddingHorizontal: 4, color: textColors.secondary },
  caption: { color: textColors.secondary },
  note: {
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderRadius: 14,
    color: status.info.ink,
    backgroundColor: status.info.fill,
  },
  totals: { gap: 8 },
  tiles: { flexDirection: 'row', gap: 10 },
  tile: { flex: 1, alignItems: 'flex-start', gap: 2, paddingVertical: 12, paddingHorizontal: 12 },
});
