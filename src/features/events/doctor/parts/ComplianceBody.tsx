/*
 * Draws the month's compliance: the total with its bar on top, then one titled panel for each
 * group of people. Sorting, wording and the removal of empty groups have been done in the view
 * model, so this only lays out what it is given.
 */
import { StyleSheet, View } from 'react-native';

import { Track } from '@/ui/chart/Track';
import { PressRow } from '@/ui/list/PressRow';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { lettersApart } from '@/ui/people/lettersApart';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { Panel } from '../../kit/Panel';
import { Hint, Words } from '../../kit/Words';
import type { ComplianceVM } from '../model/complianceVM';

/**
 * The view model's fill is a share from 0 to 1, and the bar is handed a percentage: 0.6 becomes
 * 60. The disc with the initials is hidden from screen readers, because the label of the row
 * already says the name. Groups are keyed by their title, so two groups must not share one.
 */
export const ComplianceBody = ({ vm }: { vm: ComplianceVM }) => (
  <>
    <Panel>
      <Text variant="figure">{vm.figure}</Text>
      <Hint text={vm.label} />
      <Track height={8} fill={vm.fill * 100} color={tokens.tone.green.fg} />
    </Panel>
    {vm.groups.map(({ title, tone, rows }) => (
      <View key={title}>
        <SectionTitle title={title} />
        <Panel>
          {rows.map(({ id, name, initials, meta }) => (
            <PressRow key={id} accessibilityLabel={joinA11y(name, meta)}>
              <View {...hidden()} style={[styles.disc, { backgroundColor: tokens.tone[tone].fg }]}>
                <Text fixed variant="label" weight="semibold" style={styles.initials}>
                  {lettersApart(initials)}
                </Text>
              </View>
              <Words title={name} lines={[meta]} />
            </PressRow>
          ))}
        </Panel>
      </View>
    ))}
  </>
);

/**
 * The radius is half the side, which makes the disc round; change the three numbers together.
 */
const styles = StyleSheet.create({
  disc: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  initials: { color: tokens.textColors.onFill },
});
