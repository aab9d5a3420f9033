import { loadDatabases } from '../db/databases.web';
import { setFiles } from '../files/files.web';
import { loadFonts } from '../fonts/loadFonts.web';

/** What the app reads without waiting must be in memory before its first module runs. */
export async function loadHost(onWait: () => void): Promise<void> {
  loadFonts().catch(() => undefined); // meanwhile; the first screen asks again and hears how it went
  const { files, save } = await loadDatabases(onWait);
  setFiles(files, save);
}
