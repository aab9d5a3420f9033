import type { Packaged, PackagedFile } from './port';

/** Tests: what was read, the latest last. */
export const reads: PackagedFile[] = [];
/** The packaged files that cannot be read. */
export const missing = new Set<PackagedFile>();

function nameOf(file: PackagedFile): string {
  reads.push(file);
  if (missing.has(file)) throw new Error(`No ${file}`);
  return file;
}

/** Every file holds its own name. */
export const packaged: Packaged = {
  text: async (file) => nameOf(file),
  base64: async (file) => btoa(nameOf(file)),
};
