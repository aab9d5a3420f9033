/*
 * Puts the saved reports and the made files on one page, one below the other, with a way back on
 * top. Each list has its own read and its own Loaded, which hands the data to the list once it is
 * there, so neither part depends on the other's answer. The files have a separate text for an
 * answer that is not found.
 */
import { useBoardCopy } from '../../copy/useBoardCopy';
import { useFoundersFiles } from '../../exports/foundersFile';
import { BackRow } from '../../kit/BackRow';
import { FoundersFrame } from '../../kit/FoundersFrame';
import { FoundersHeader } from '../../kit/FoundersHeader';
import { FoundersSection } from '../../kit/FoundersSection';
import { Loaded } from '../../kit/Loaded';
import { PullControl } from '../../kit/PullControl';
import { useBack } from '../../kit/useBack';
import { useSavedReports } from '../saved/savedReport';
import { FilesList } from './FilesList';
import { SavedList } from './SavedList';

/** Saved reports, and the files that were made. */
export function SavedReportsScreen() {
  const { t } = useBoardCopy();
  // Both reads are asked for in the same render, so the files do not wait for the saved reports.
  const saved = useSavedReports();
  const files = useFoundersFiles();
  const goBack = useBack();
  const failed = t('founders.report_error');
  return (
    <FoundersFrame refreshControl={<PullControl />}>
      <BackRow label={t('founders.tab_reports')} onPress={goBack} />
      <FoundersHeader title={t('founders.saved_reports')} sub={t('founders.saved_sub')} />
      <Loaded read={saved} failed={failed}>
        {(reports) => <SavedList saved={reports} />}
      </Loaded>
      <FoundersSection title={t('founders.made_files')} />
      <Loaded read={files} failed={failed} notFound={t('founders.report_not_ready')}>
        {(all) => <FilesList files={all} />}
      </Loaded>
    </FoundersFrame>
  );
}
