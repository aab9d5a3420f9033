import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { Divider } from '@/ui/list/Divider';
import { RouteStepper } from '@/ui/list/RouteStepper';
import { stepperSummary } from '@/ui/list/routeSteps';
import { Row } from '@/ui/list/Row';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';
import type { TileTone } from '@/ui/theme/tones';

import { requestPath } from '../links';
import type { MyRequestRow } from '../model/requestViews';

const KINDS: Readonly<Record<MyRequestRow['type'], { readonly tile: TileTone; readonly icon: IconName }>> = {
  leave: { tile: 'trust', icon: 'cal' },
  reimbursement: { tile: 'green', icon: 'receipt' },
  hr_request: { tile: 'stone', icon: 'doc' },
  other: { tile: 'stone', icon: 'doc' },
};

/** The outcome colours the tile; a request on its way has the colour of its kind. */
function requestTile({ type, group, pill }: Pick<MyRequestRow, 'type' | 'group' | 'pill'>): TileTone {
  if (group === 'attention' || pill?.tone === 'red') return 'red';
  return pill?.tone === 'stone' || pill?.tone === 'green' ? pill.tone : KINDS[type].tile;
}

interface Props {
  row: MyRequestRow;
  first: boolean;
  onOpen: (path: string) => void;
}

/** One of the employee's own requests. */
export const RequestRow = memo(function RequestRow({ row, first, onOpen }: Props) {
  const { pill, flag, steps } = row;
  const line = row.parkedLine ?? row.withdrawLine;
  return (
    <>
      {!first && <Divider />}
      <Row
        tile={requestTile(row)}
        icon={KINDS[row.type].icon}
        title={row.title}
        meta={row.meta}
        target={requestPath(row.id)}
        onOpen={onOpen}
        chevron={false}
        alignTop
        a11yExtra={joinA11y(pill?.label, flag?.label) || null}
        trailing={
          (pill || flag) && (
            <View style={styles.pills}>
              {pill && <Pill pill={pill} />}
              {flag && <Pill pill={flag} />}
            </View>
          )
        }
        a11yBelow={joinA11y(line, stepperSummary(steps))}
        below={
          <>
            {line ? (
              <Text variant="caption" style={styles.parked}>
                {line}
              </Text>
            ) : null}
            <RouteStepper steps={steps} />
          </>
        }
      />
    </>
  );
});

const styles = StyleSheet.create({
  pills: { alignItems: 'flex-end', gap: 6 },
  parked: { color: tokens.textColors.secondary, marginTop: 4 },
});
