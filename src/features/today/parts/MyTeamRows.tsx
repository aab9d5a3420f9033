import { Fragment, type PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { PulseCard } from '@/ui/pulse/PulseCard';
import { Divider } from '@/ui/shared/Divider';
import { Row } from '@/ui/shared/Row';

import type { CmTeamVM } from '../model/teamVM';
import { OffToday } from './OffToday';

/** The team of a country manager, in a few lines. `children` stand below them. */
export const MyTeamRows = ({ vm: { off, rows }, children }: PropsWithChildren<{ vm: CmTeamVM }>) => (
  <PulseCard>
    {rows.map(({ key, icon, tone, title, meta }, at) => (
      <Fragment key={key}>
        {at > 0 && <Divider />}
        <Row tile={tone} icon={icon} title={title} meta={meta} />
        {key === 'presence' && off && (
          <View style={styles.off}>
            <OffToday vm={off} />
          </View>
        )}
      </Fragment>
    ))}
    {children}
  </PulseCard>
);

const styles = StyleSheet.create({ off: { paddingHorizontal: 16, paddingBottom: 12 } });
