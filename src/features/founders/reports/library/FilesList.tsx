/*
 * Lists the made files, cut to the first few until the reader asks for all, and shares one when
 * its button is pressed. A single useExport serves the whole list: its busyId marks the row at
 * work, its busy state blocks the buttons of the rest, and its message stands above the list.
 */
import { useState } from 'react';

import { clock } from '@/platform/clock/clock';
import { ErrorLine } from '@/ui/form/ErrorLine';

import { counted } from '../../copy/amounts';
import { useBoardCopy } from '../../copy/useBoardCopy';
import type { FoundersFile } from '../../exports/foundersFile';
import { shareFoundersFile } from '../../exports/shareFile';
import { useExport } from '../../exports/useExport';
import { FoundersList } from '../../kit/FoundersList';
import { Quiet } from '../../kit/Quiet';
import { ShowAll } from '../parts/RankedList';
import { FileRow } from './FileRow';

/** So many are shown at first. */
const FIRST = 5;

/** The files that were made of reports and answers. */
export function FilesList({ files }: { files: readonly FoundersFile[] }) {
  const { t, r, lang } = useBoardCopy();
  const { busy, busyId, message, run } = useExport();
  // Goes only from false to true, so the list stays open until it is mounted anew.
  const [showsAll, setShowsAll] = useState(false);
  if (files.length === 0) return <Quiet text={t('founders.no_files')} />;
  // The file's id goes along so that busyId can be matched to its row. Whatever is not a pdf is
  // run as xlsx, which holds because FileRow offers the button for those two formats alone. The
  // time is read at the press, not at render.
  const share = (file: FoundersFile) =>
    run(file.format === 'pdf' ? 'pdf' : 'xlsx', (ports) => shareFoundersFile(ports, file, clock.now()), file.id);
  // With 6 files, 5 rows are shown and the button counts all 6; with exactly 5 there is no button.
  const isCut = !showsAll && files.length > FIRST;
  return (
    <>
      {message && <ErrorLine text={r(message)} />}
      <FoundersList>
        {(isCut ? files.slice(0, FIRST) : files).map((file) => (
          <FileRow
            key={file.id}
            file={file}
            busy={busyId === file.id}
            anyBusy={busy !== null}
            onShare={() => void share(file)}
          />
        ))}
      </FoundersList>
      {isCut && <ShowAll label={r(counted(lang, 'all_files', files.length))} onPress={() => setShowsAll(true)} />}
    </>
  );
}
