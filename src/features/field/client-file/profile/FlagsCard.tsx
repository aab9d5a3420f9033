import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { serverText } from '@/core/format/viewContext';

import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { whenLabel } from '../model/profileWords';
import type { CardProps } from './CardProps';

export const FlagsCard = ({ ctx, p: { flags } }: CardProps) =>
  flags.length > 0 && (
    <FileCard icon="flag-outline" title={ctx.t('clientProfile.flags.title')}>
      {flags.map(({ id, reason, note, by, at }) => (
        <IconRow
          key={id}
          icon="flag"
          tone="red"
          title={serverText(ctx, `flagClient.reasons.${reason}`) ?? reason}
          sub={joined(
            note && isolateText(note),
            ctx.t('clientProfile.flags.meta', { name: isolateText(by), when: whenLabel(ctx, at) }),
          )}
        />
      ))}
    </FileCard>
  );
