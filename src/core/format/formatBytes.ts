const KIB = 1024;
export const MIB = KIB * KIB;

/** "12 KB", "1.5 MB"; empty for a size that is not known. Isolate it inside Arabic. */
export function formatBytes(bytes: number | null | undefined): string {
  if (!bytes || bytes < 0 || !Number.isFinite(bytes)) return '';
  if (bytes < MIB) return `${Math.max(1, Math.round(bytes / KIB))} KB`;
  const size = bytes / MIB;
  return `${size >= 10 ? Math.round(size) : (Math.round(size * 10) / 10).toFixed(1)} MB`;
}
