/*
 * Turns byte counts into short translated size texts: absent or non-positive counts give null,
 * anything under a MIB whole kilobytes, at least 1 (300 bytes show as 1), the rest megabytes.
 */
import { MIB } from '@/core/format/formatBytes';
import type { ViewContext } from '@/core/format/viewContext';

/** "1.5" or "2". Never "0": something is left to fetch. */
export const megabytes = (bytes: number): string => String(Math.max(0.1, Math.round((10 * bytes) / MIB) / 10));

export function sizeText({ t }: ViewContext, bytes: number | null): string | null {
  if (bytes === null || bytes <= 0) return null;
  return bytes < MIB
    ? t('payroll.size_kb', { size: Math.max(1, Math.round(bytes / 1024)) })
    : t('payroll.size_mb', { size: megabytes(bytes) });
}
