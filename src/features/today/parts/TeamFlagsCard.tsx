import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { rtlText } from '@/core/format/direction';
import type { teamFlagsVM } from '@/features/targets/visitFlagsVM';
import { Divider } from '@/ui/list/Divider';
import { PulseCard } from '@/ui/list/PulseCard';
import { TodayAvatar } from '@/ui/people/TodayAvatar';
import { CardHead } from '@/ui/read/cells/CardHead';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { CardFoot } from './CardFoot';
import { RowShell, RowWords } from './RowShell';

type TeamFlags = NonNullable<ReturnType<typeof teamFlagsVM>>;

interface Props {
  vm: TeamFlags;
  rowTarget: (row: TeamFlags['rows'][number]) => string | null;
  allTarget: string | null;
  onOpen: (target: string) => void;
}

/** The newest doubtful visits of a leader's people. */
export const TeamFlagsCard = ({ vm, rowTarget, allTarget, onOpen }: Props) => (
  <PulseCard>
    <View style={styles.head}>
      <CardHead heading title={vm.header} meta={vm.scope} />
    </View>
    {vm.rows.map((row, at) => (
      <Fragment key={row.key}>
        {at > 0 && <Divider />}
        <RowShell
          target={rowTarget(row)}
          onOpen={onOpen}
          label={joinA11y(row.name, row.team, row.meta, row.pill?.label)}
        >
          {(trailing) => (
            <>
              <TodayAvatar initials={row.initials} tone="stone" size={34} ring={0} dot={false} />
              <RowWords title={row.name} meta={row.team}>
                <Text variant="meta" numberOfLines={2} style={styles.reason}>
                  {row.meta}
                </Text>
                {row.pill && (
                  <View style={styles.pill}>
                    <Pill pill={row.pill} />
                  </View>
                )}
              </RowWords>
              {trailing}
            </>
          )}
        </RowShell>
      </Fragment>
    ))}
    {allTarget && (
      <View style={styles.foot}>
        <CardFoot link={vm.all} onLink={() => onOpen(allTarget)} />
      </View>
    )}
  </PulseCard>
);

const styles = StyleSheet.create({
  head: { paddingTop: 14, paddingHorizontal: 14 },
  reason: { ...rtlText, color: tokens.textColors.secondary },
  pill: { flexDirection: 'row', marginTop: 4 },
  foot: { paddingHorizontal: 14, paddingBottom: 14 },
});
