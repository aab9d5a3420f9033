/*
 * Lists the employee's requests in one card, with a divider before each row but the first. Request
 * puts title, pill, meta and route stepper into a RowShell, which gets one label for the whole row
 * and hands back the trailing element to place at the end. The stepper takes its colours from
 * LOOKS instead of the shared STEPPER set.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { rtlText } from '@/core/format/direction';
import { Divider } from '@/ui/list/Divider';
import { PulseCard } from '@/ui/list/PulseCard';
import { RouteStepper } from '@/ui/list/RouteStepper';
import { STEPPER, stepperSummary } from '@/ui/list/routeSteps';
import { Tile } from '@/ui/list/Tile';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { MyRequestLine, MyRequestsVM } from '../model/myRequestsVM';
import { RowShell } from './RowShell';

/**
 * Has to come before LOOKS and the style sheet, since both read these colours while the module
 * loads. The halos in LOOKS are shadows without offset or blur, so a spread of 3px draws a plain
 * ring around the dot.
 */
const { tone, surfaces, line, textColors } = tokens;

/** In the colour of the pill that says the same. */
const LOOKS: typeof STEPPER = {
  done: { ...STEPPER.done, label: textColors.tertiary },
  now: { dot: tone.amber.fg, halo: `0 0 0 3px ${tone.amber.bg}`, label: textColors.warningInk },
  next: { dot: surfaces.card, halo: `0 0 0 1px ${line.hair2}`, label: textColors.tertiary },
};

type Open = (target: string) => void;

/** Who has each request of the employee now. */
export const MyRequests = ({ vm, onOpen }: { vm: MyRequestsVM; onOpen: Open }) => (
  <PulseCard>
    {vm.rows.map((row, at) => (
      <Fragment key={row.key}>
        {at > 0 && <Divider />}
        <Request row={row} onOpen={onOpen} />
      </Fragment>
    ))}
  </PulseCard>
);

/**
 * The label names the pill before the meta, as the eye meets them, and ends with stepperSummary,
 * which puts the steps into words for those who cannot see the dots.
 */
const Request = ({ row: { title, meta, pill, steps, target }, onOpen }: { row: MyRequestLine; onOpen: Open }) => (
  <RowShell target={target} onOpen={onOpen} label={joinA11y(title, pill.label, meta, stepperSummary(steps))}>
    {(trailing) => (
      <>
        <View style={styles.tile}>
          <Tile tone="blue" icon="cal" />
        </View>
        <View style={styles.column}>
          <View style={styles.head}>
            <Text variant="body" weight="semibold" numberOfLines={2} style={styles.title}>
              {title}
            </Text>
            <Pill pill={pill} />
          </View>
          {meta ? (
            <Text variant="meta" style={styles.meta}>
              {meta}
            </Text>
          ) : null}
          <RouteStepper steps={steps} looks={LOOKS} />
        </View>
        {trailing}
      </>
    )}
  </RowShell>
);

/**
 * The tile is held at the top because the column beside it grows with the steps and would
 * otherwise pull it to the middle. With minWidth 0 the column can become narrower than its text,
 * which then wraps.
 */
const styles = StyleSheet.create({
  tile: { alignSelf: 'flex-start', marginTop: 2 },
  column: { flex: 1, minWidth: 0, gap: 2 },
  // where both do not fit, the pill goes below a title that stays whole
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 4 },
  title: { ...rtlText, flexGrow: 1, flexShrink: 1, color: textColors.primary },
  meta: { ...rtlText, color: textColors.secondary },
});
