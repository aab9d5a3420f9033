import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { isolateText } from '@/core/format/bidi';
import { formatDateTime } from '@/core/format/dates';
import type { ViewContext } from '@/core/format/viewContext';
import { GX } from '@/ui/looks/glass/gx';

import { Hint } from '../../kit/captions';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { Onward } from '../../kit/Onward';
import { clientPath } from '../../links';
import { metaLine } from '../model/changeWords';

interface Props {
  ctx: ViewContext;
  /** A client's kind, or "area". */
  kind: string | null;
  name: string | null;
  sub?: string | null;
  /** The client whose file a press on the card's head opens. */
  clientId?: string;
  from?: string | null;
  at: string | null;
  /** A notification has led to it. */
  focused?: boolean;
}

export function ReviewCard({ ctx, kind, name, sub, clientId, from, at, focused, children }: PropsWithChildren<Props>) {
  const nav = useNav();
  return (
    <View style={focused && styles.focused}>
      <FileCard>
        <IconRow
          icon={kind === 'pharmacy' ? 'medkit-outline' : kind === 'area' ? 'map-outline' : 'person-outline'}
          tone={kind === 'pharmacy' ? 'green' : 'blue'}
          title={name ? isolateText(name) : '—'}
          sub={sub}
          end={clientId ? <Onward /> : null}
          onPress={clientId ? () => nav.open(clientPath(clientId)) : undefined}
        />
        <Hint
          text={metaLine([
            from ? ctx.t('clientChange.from', { name: isolateText(from) }) : null,
            at && formatDateTime(at, ctx.lang),
          ])}
        />
        {children}
      </FileCard>
    </View>
  );
}

const styles = StyleSheet.create({ focused: { borderWidth: 2, borderRadius: GX.r.soft + 2, borderColor: GX.red } });
