/*
 * Draws a document as one line: a coloured badge for its kind, its title with the details below,
 * and a chip that opens it. The badge also stands alone, for a file that was picked but not yet
 * sent.
 */
import { isolate, isolateText } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { openLink } from '@/platform/links/openLink';
import { tokens } from '@/ui/theme/tokens';

import { Chip } from '../kit/Chip';
import { ListLine } from '../kit/ListLine';
import { Mark } from '../kit/Mark';
import type { FileRow } from '../model/files';

// the picture's blue is dark enough for white letters
const KIND_COLORS = { pdf: '#C8473D', img: tokens.brand.blueMid, xls: '#1B6443', doc: tokens.textColors.stoneInk };

export const KindBadge = ({ kind }: Pick<FileRow, 'kind'>) => (
  <Mark text={kind.toUpperCase()} fill={KIND_COLORS[kind]} size={34} scale={0.29} />
);

/**
 * Draws nothing without an address. The title goes only into the spoken label, which tells apart
 * chips that look the same on each row.
 */
export function OpenFile({ url, title }: { url: string | null; title: string }) {
  const label = useT()('po.open_file');
  return url ? (
    <Chip label={label} accessibilityLabel={`${label}: ${title}`} onPress={() => void openLink(url)} />
  ) : null;
}

export const FileRowView = ({ row: { kind, title, fileName, meta, url } }: { row: FileRow }) => (
  <ListLine
    leading={<KindBadge kind={kind} />}
    title={isolateText(title)}
    sub={[fileName && isolate(fileName), meta].filter(Boolean).join('\n')}
    trailing={<OpenFile url={url} title={title} />}
  />
);
