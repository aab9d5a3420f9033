/*
 * Draws one row with a tile, words, an optional progress track and an optional pill. RowShell
 * takes the target and the joined label, and returns the trailing element that ends the row.
 */
import { StyleSheet, View } from 'react-native';

import { Track } from '@/ui/chart/Track';
import type { IconName } from '@/ui/icon/glyphs';
import { Tile } from '@/ui/list/Tile';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { tokens } from '@/ui/theme/tokens';
import type { TileTone } from '@/ui/theme/tones';

import type { NeedLine } from '../model/pulseVM';
import { RowShell, RowWords } from './RowShell';

/**
 * Title and meta are required, while target, pill and progress may be left out. Progress is a
 * fraction: 0.4 fills the track to 40. It is tested by type and not by truth, so 0 shows an empty
 * track and a missing value shows none.
 */
interface Props extends Pick<NeedLine, 'title' | 'meta'>, Partial<Pick<NeedLine, 'target' | 'pill' | 'progress'>> {
  tile: TileTone;
  icon: IconName;
  onOpen?: (target: string) => void;
}

/** One kind of work in the white of the red card. */
export const NeedsRow = ({ tile, icon, title, meta, target, pill, progress, onOpen }: Props) => (
  <RowShell target={target} onOpen={onOpen} label={joinA11y(title, meta, pill?.label)}>
    {(trailing) => (
      <>
        <Tile tone={tile} icon={icon} />
        <RowWords title={title} meta={meta}>
          {typeof progress === 'number' && (
            <View style={styles.track}>
              <Track height={4} fill={100 * progress} color={tokens.surfaces.success} />
            </View>
          )}
        </RowWords>
        {pill && <Pill pill={pill} />}
        {trailing}
      </>
    )}
  </RowShell>
);

const styles = StyleSheet.create({ track: { marginTop: 6, marginBottom: 2 } });
