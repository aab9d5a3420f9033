import { isolate } from '@/core/format/bidi';

/** For texts with {{name}}: a Latin or Arabic name keeps its own direction inside text of the other script. */
export const nameArgs = (fullName: string | null | undefined) => ({ name: isolate((fullName ?? '').trim()) });
