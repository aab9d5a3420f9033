import { StyleSheet, View } from 'react-native';

import { joined } from '@/core/format/joined';
import { GhostButton } from '@/ui/button/GhostButton';
import { GAUGE } from '@/ui/chart/chartColors';
import { ProgressTrack } from '@/ui/chart/ProgressTrack';
import { TargetHeroBody } from '@/ui/chart/TargetHeroBody';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { LoadingSales } from '../../parts/LoadingSales';
import type { FailedPreview, PreviewCard, SalesPreview } from '../model/salesPreview';
import { PreviewFrame, type PreviewHandlers } from './PreviewFrame';
import { PreviewLink } from './PreviewLink';
import { Ranks } from './Ranks';
import { TrendBars } from './TrendBars';

interface Props<View extends SalesPreview = SalesPreview> {
  vm: View;
  h: PreviewHandlers;
}

export const SalesPreviewCard = ({ vm, h }: Props) => (
  <PreviewFrame title={vm.title} tabs={vm.tabs} spans={vm.spans} h={h}>
    {vm.kind === 'loading' && <LoadingSales />}
    {vm.kind === 'failed' && <FailedSales vm={vm} h={h} />}
    {vm.kind === 'preview' && <PreviewSales vm={vm} h={h} />}
  </PreviewFrame>
);

const FailedSales = ({ vm: { body, retry, open }, h }: Props<FailedPreview>) => (
  <>
    <Text variant="meta" style={styles.quiet}>
      {body}
    </Text>
    <GhostButton label={retry} icon="refresh" onPress={h.onRetry} />
    {open && <PreviewLink label={open.label} onPress={() => h.onOpen(open.target)} />}
  </>
);

function PreviewSales({ vm, h }: Props<PreviewCard>) {
  const { figure, unit, sub, hero, kpis, chart, actionList, vs, vsNote } = vm;
  return (
    <>
      <View accessible accessibilityLabel={joinA11y(figure, unit, sub)}>
        <View style={styles.figure}>
          <Figure size={36} color={textColors.primary}>
            {figure}
          </Figure>
          <Text variant="meta" weight="semibold" style={styles.quiet}>
            {unit}
          </Text>
        </View>
        {sub && (
          <Text variant="caption" style={styles.quiet}>
            {sub}
          </Text>
        )}
      </View>
      {/* the ERP's hero tells the same progress */}
      {!(hero && vm.side === 'alpha') && <Progress {...vm} />}
      {vs && (
        <Text variant="caption" style={{ color: vs.up ? textColors.successInk : textColors.redInk }}>
          {vs.text}
        </Text>
      )}
      {vsNote && (
        <Text variant="caption" style={styles.quiet}>
          {vsNote}
        </Text>
      )}
      {hero && (
        <View style={styles.part}>
          <TargetHeroBody h={hero} />
        </View>
      )}
      {kpis.length > 0 && (
        <View style={styles.tiles}>
          {kpis.map(({ key, label, value }) => (
            <View key={key} accessible accessibilityLabel={`${label} ${value}`} style={styles.tile}>
              <Text variant="caption" numberOfLines={2} style={[styles.quiet, styles.label]}>
                {label}
              </Text>
              <Figure size={17} color={textColors.primary} numberOfLines={1}>
                {value}
              </Figure>
            </View>
          ))}
        </View>
      )}
      {chart && (
        <View style={styles.part}>
          <TrendBars chart={chart} />
        </View>
      )}
      {[vm.brands, vm.regions].map(
        (block) =>
          block && (
            <View key={block.title} style={styles.part}>
              <Ranks block={block} fill={GAUGE.trust} onOpen={h.onOpen} />
            </View>
          ),
      )}
      {actionList && (
        <Text variant="caption" style={styles.quiet}>
          {[...actionList.lines, actionList.rule].join('\n')}
        </Text>
      )}
      {vm.actions.map(({ label, target }) => (
        <PreviewLink key={target} label={label} onPress={() => h.onOpen(target)} />
      ))}
    </>
  );
}

/** How far the team has come towards its target in dinars. */
function Progress({ pctText, fill, marker, expected, a11y }: PreviewCard) {
  if (!pctText) return null;
  return (
    <View accessible accessibilityLabel={a11y ?? pctText} style={styles.progress}>
      <ProgressTrack fill={fill} marker={marker} />
      <Text variant="caption" style={styles.quiet}>
        {joined(pctText, expected)}
      </Text>
    </View>
  );
}

const { textColors, line } = tokens;
const styles = StyleSheet.create({
  quiet: { color: textColors.secondary },
  // two lines in some languages: the figures stay side by side
  label: { flexGrow: 1 },
  figure: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  progress: { gap: 6 },
  part: { paddingTop: 12, borderTopWidth: 1, borderTopColor: line.hair },
  tiles: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
  tile: {
    flex: 1,
    gap: 2,
    paddingVertical: 10,
    paddingHorizontal: 6,
    borderRadius: 14,
    backgroundColor: tokens.surfaces.canvas,
  },
});
