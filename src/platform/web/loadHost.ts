import { loadDatabases } from '../db/databases.web';
import { setFiles } from '../files/files.web';

/** What the app reads without waiting must be in memory before its first module runs. */
export async function loadHost(onWait: () => void): Promise<void> {
  const { files, save } = await loadDatabases(onWait);
  setFiles(files, save);
}
