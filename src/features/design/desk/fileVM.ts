import { isolate } from '@/core/format/bidi';
import { formatBytes } from '@/core/format/formatBytes';
import { isWebLink } from '@/core/net/safeLinks';
import { clock } from '@/platform/clock/clock';
import { openLink } from '@/platform/links/openLink';

import { type FileLink, linkAt } from './signedLinks';

export interface FileVM {
  /** The same in every copy of the answer: by it a file is found again. */
  readonly key: string;
  readonly name: string;
  readonly ext: string;
  readonly meta: string | null;
  readonly link: FileLink;
}

const extOf = (name: string | null): string => /\.([a-z\d]+)$/i.exec(name ?? '')?.[1]?.toUpperCase() ?? 'FILE';

export const fileVM = (key: string, name: string, link: FileLink, size?: number | null): FileVM => ({
  key,
  name,
  link,
  ext: extOf(name),
  meta: size ? isolate(formatBytes(size)) : null,
});

/** The file's address now. When its link is missing or old, `reloadFiles` gives its twin. */
export async function fileUrl(
  { key, link }: Pick<FileVM, 'key' | 'link'>,
  reloadFiles: () => Promise<readonly FileVM[]>,
): Promise<string | null> {
  let usable = linkAt(link, clock.now());
  if (usable?.kind === 'refetch') usable = (await reloadFiles()).find((each) => each.key === key)?.link ?? null;
  // a server or a colleague wrote it, and another scheme would start another app
  return usable?.kind === 'open' && isWebLink(usable.url) ? usable.url : null;
}

export async function openFile(file: FileVM, reloadFiles: () => Promise<readonly FileVM[]>): Promise<boolean> {
  const url = await fileUrl(file, reloadFiles);
  return url !== null && openLink(url);
}
