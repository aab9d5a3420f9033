/*
 * Draws one store's sales as a card that can be pressed as a whole: title, figure, change and, if
 * there is one, the chart. The texts come as copy in the view and are rendered here in the current
 * language. The press label is made from the same name and figure that are drawn, so what is heard
 * matches what is seen.
 */
import { StyleSheet, View } from 'react-native';

import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { LineChart } from '../../charts/LineChart';
import type { DeltaVM, ReportInfo } from '../../copy/figures';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { Card } from '../../kit/Card';
import { Pill } from '../../kit/Pill';
import { InfoDot, InfoPress } from '../parts/InfoSheet';
import type { StoreVM } from './view';

/**
 * From the tone of a change to the pill's own names. The satisfies check makes a new tone without
 * an entry here a type error instead of a pill with no tone.
 */
const PILL_TONE = { up: 'ok', down: 'bad', flat: 'stone' } as const satisfies Record<DeltaVM['tone'], string>;
/**
 * Keyed by store id: store 10 gets the taller chart. A store that is not listed here would fail
 * the type check where the height is looked up.
 */
const CHART_HEIGHT = { '10': 150, '20': 120 } as const;

interface Props {
  store: StoreVM;
  onInfo: (info: ReportInfo) => void;
}

/** What one store has sold, and its way there. */
export function StoreCard({ store: { store, title, big, delta, vs, chart, color, info }, onInfo }: Props) {
  const { r } = useBoardCopy();
  // The dash stands in for an empty text as well as a missing one, which is why this is || and not
  // ??. It is set once, before both uses, so the label and the card cannot differ.
  const [name, figure] = [r(title), r(big) || '—'];
  return (
    <InfoPress label={joinA11y(name, figure, delta && r(vs))} onPress={() => onInfo(info)} style={styles.press}>
      <Card>
        <View style={styles.head}>
          <Text variant="label" numberOfLines={1} style={styles.title}>
            {name}
          </Text>
          <InfoDot />
        </View>
        <View style={styles.line}>
          <Text variant="title" numberOfLines={1} adjustsFontSizeToFit style={styles.figure}>
            {figure}
          </Text>
          {delta && vs && <Pill alone label={r(vs)} tone={PILL_TONE[delta.tone]} />}
        </View>
        {chart && (
          <View {...hidden()}>
            <LineChart {...chart} color={color} height={CHART_HEIGHT[store]} label={name} />
          </View>
        )}
      </Card>
    </InfoPress>
  );
}

/**
 * Taken out at module level, so the styles are made once and not on each render.
 */
const { textColors } = tokens;
const styles = StyleSheet.create({
  press: { marginTop: 10 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1, color: textColors.secondary },
  // the pill goes below a figure that leaves it no room
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 4, marginBottom: 8 },
  figure: { flexGrow: 1, fontSize: 24, lineHeight: 30, fontVariant: ['tabular-nums'], color: textColors.primary },
});
