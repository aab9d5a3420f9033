import { useState } from 'react';

import { baghdadNow } from './baghdadNow';
import { PaperViewer, type PaperViewerProps } from './PaperViewer';

interface Props extends Pick<PaperViewerProps, 'labels' | 'onClose'> {
  html: (stamp: string) => string;
  share: (stamp: string) => Promise<'shared' | 'failed'>;
}

/** A paper that tells when it was printed: the same moment on the screen and in the file. */
export function StampedPaper({ html, share, labels, onClose }: Props) {
  const [stamp] = useState(() => baghdadNow());
  return <PaperViewer html={html(stamp)} onShare={() => share(stamp)} labels={labels} onClose={onClose} />;
}
