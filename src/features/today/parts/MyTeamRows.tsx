import { Fragment, type PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { Divider } from '@/ui/list/Divider';
import { PulseCard } from '@/ui/list/PulseCard';
import { Tile } from '@/ui/list/Tile';
import { joinA11y } from '@/ui/text/joinA11y';
import { tokens } from '@/ui/theme/tokens';

import type { CmTeamVM } from '../model/teamVM';
import { OffToday } from './OffToday';
import { RowShell, RowWords } from './RowShell';

/** The team of a country manager, in a few lines. `children` stand below them. */
export const MyTeamRows = ({ vm: { off, rows }, children }: PropsWithChildren<{ vm: CmTeamVM }>) => (
  <PulseCard>
    {rows.map(({ key, icon, tone, title, meta }, at) => (
      <Fragment key={key}>
        {at > 0 && <Divider />}
        <RowShell label={joinA11y(title, meta)}>
          {() => (
            <>
              <Tile tone={tone} icon={icon} />
              <RowWords
                title={title}
                meta={meta}
                metaInk={tone === 'amber' ? tokens.textColors.warningInk : undefined}
              />
            </>
          )}
        </RowShell>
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

// below the words of its row
const styles = StyleSheet.create({ off: { marginTop: -4, paddingStart: 64, paddingEnd: 16, paddingBottom: 12 } });
