import { isolateText } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Line, Rest } from '../desk/Block';
import { isVideoMime, type PickedMedia } from '../desk/fileLimits';

const iconOf = (mime: string): IconName => (mime.startsWith('image/') ? 'image' : isVideoMime(mime) ? 'play' : 'doc');

interface Props {
  readonly files: readonly Pick<PickedMedia, 'name' | 'mime'>[];
  /** Without it they stay. */
  readonly onRemove?: (position: number) => void;
}

export function PickedFiles({ files, onRemove }: Props) {
  const t = useT();
  return [...files.entries()].map(([at, { name, mime }]) => (
    <Line key={at}>
      <LeaveIcon name={iconOf(mime)} color={tokens.textColors.secondary} />
      <Rest>
        <Text variant="label" numberOfLines={1}>
          {isolateText(name)}
        </Text>
      </Rest>
      {onRemove && <FileButton label={t('services.remove')} name={name} onPress={() => onRemove(at)} />}
    </Line>
  ));
}

/** A word at the end of a file's line. */
export const FileButton = ({ label, name, onPress }: { label: string; name: string; onPress: () => void }) => (
  <Press
    accessibilityLabel={`${label} ${name}`}
    dim={0.7}
    onPress={onPress}
    style={{ minHeight: 44, minWidth: 44, alignItems: 'center', justifyContent: 'center' }}
  >
    <Text variant="label" weight="semibold" style={{ color: tokens.textColors.redInk }}>
      {label}
    </Text>
  </Press>
);
