import { listOf, recordOf, textOf } from '@/core/feature/parse';

export interface Issue {
  readonly field: string;
  readonly code: string;
}

const issueOf = (field: string | null, code: string | null): Issue | null => (field && code ? { field, code } : null);

/** The problems of a refused change, which come as a list or by field. */
export function parseIssues(value: unknown): Issue[] {
  if (!Array.isArray(value))
    return Object.entries(recordOf(value)).flatMap(([field, codes]) => issueOf(field, textOf([codes].flat()[0])) ?? []);
  return listOf(value, (entry) => {
    const { field, path, code, reason } = recordOf(entry);
    return issueOf(textOf(field) ?? textOf(path), textOf(code) ?? textOf(reason));
  });
}
