import { useState } from 'react';

import { useSend } from '@/core/feature/useSend';
import { isolateText } from '@/core/format/bidi';

import { fileUrl, type FileVM, openFile } from '../desk/fileVM';
import type { StudioBase } from '../desk/useBase';
import { saveAll, saveFile } from './saveFiles';
import { isSavable, reloadStudioFiles, type StudioFileVM } from './studioFiles';

/** Opens and saves the files of one request. `tell` says what has failed. */
export function useFileActions({ ctx: { t }, source }: StudioBase, id: string, tell: (text: string) => void) {
  const { busy, run } = useSend();
  const [progress, setProgress] = useState<string | null>(null);
  // the file stays after the sheet has closed: the choice is acted on only then
  const [{ file, visible }, setChosen] = useState<{ file: StudioFileVM | null; visible: boolean }>({
    file: null,
    visible: false,
  });
  const twins = async () => (await reloadStudioFiles(source, id)) ?? [];
  const url = (wanted: FileVM) => fileUrl(wanted, twins);

  async function open(wanted: FileVM): Promise<void> {
    if (!(await openFile(wanted, twins))) tell(t('design.file_not_opened'));
  }
  async function saving(work: () => Promise<boolean>): Promise<void> {
    if ((await run(work)) === false) tell(t('design.file_not_saved'));
    setProgress(null);
  }

  const isMedia = /^(image|video)\//.test(file?.mime ?? '');
  return {
    url,
    busy,
    progress,
    press: (pressed: StudioFileVM) =>
      isSavable(pressed) ? setChosen({ file: pressed, visible: true }) : void open(pressed),
    saveAll: () =>
      void saving(() =>
        saveAll(source, id, (done, total) => setProgress(t('design.saving_n_of', { n: done + 1, total }))),
      ),
    sheet: {
      visible,
      title: file ? isolateText(file.name) : undefined,
      onClose: () => setChosen({ file, visible: false }),
      sources: [
        { key: 'open', icon: 'ext', label: t('design.open_file') },
        { key: 'photos', icon: 'image', label: isMedia ? t('design.save_to_photos') : null },
        { key: 'files', icon: 'doc', label: t('design.save_to_files') },
      ] as const,
      // not waited for: a large file is saved while the request's buttons can be used
      onPicked: (key: string) =>
        void (file && (key === 'open' ? open(file) : saving(async () => saveFile(await url(file), file)))),
    },
  };
}
