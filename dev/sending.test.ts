import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

import { expect, test } from 'vitest';

const SRC = path.join(import.meta.dirname, '../src');

/** A request that may change something, sent by hand. */
const SENDS = [
  /\b(?:bffFetch|authedFetch|crmBff)\((?:[^()]|\([^()]*\))*?\bmethod\b/,
  /\brequest\(\s*(?:method|'(?:POST|PUT|PATCH|DELETE)')/,
  /\.write\(\s*'(?:POST|PUT|PATCH|DELETE)'/,
];
/** The field's own ways to the same servers. */
const FIELD_SENDS = /(?<!function )\b(?:crmPost|insertRows|patchRows?|deleteRows|postHosted|callRpc)\(/;

function sends(file: string): boolean {
  const text = readFileSync(path.join(SRC, file), 'utf8');
  const isOfField = /base\/(?:hosted|crmBff)'/.test(text);
  return SENDS.some((way) => way.test(text)) || (isOfField && FIELD_SENDS.test(text));
}

/** Nobody waits for these, or they change nothing. */
const OTHERS: Readonly<Record<string, string>> = {
  'features/collect/data/accountReads.ts': 'reads',
  'features/design/behalf/actingSource.ts': 'a road',
  'features/field/base/crmBff.ts': 'a road',
  'features/field/base/hosted.ts': 'a road',
  'features/field/useMonthProgress.ts': 'reads',
  'features/field/bonus/data/bonusReads.ts': 'reads',
  'features/field/client-file/install.ts': 'of the outbox',
  'features/field/home/data/nextVisits.ts': 'reads',
  'features/field/plan/data/suggestions.ts': 'reads',
  'features/field/workday/route/pings.ts': 'of the outbox',
  'features/purchasing/data/poWrites.ts': 'a road',
  'features/targets/board/screens/useReview.ts': 'reads: what a change would do',
  'features/social/media/uploadMedia.ts': 'a place for a file',
};

/** They still have to move onto `useWrite`. Nothing is added here. */
const TO_MOVE = [
  'features/field/bonus/data/bonusWrites.ts',
  'features/field/comments/data/useVisitThread.ts',
  'features/field/daily/data/useResolve.ts',
  'features/field/home/data/repTasks.ts',
  'features/field/visits/data/correctEnd.ts',
  'features/field/visits/data/transcribeNote.ts',
  'features/field/visits/data/voiceNotes.ts',
  'features/field/workday/dayPlan.ts',
  'features/field/workday/visit/editVisit.ts',
  'features/field/workday/visit/endVisit.ts',
  'features/field/workday/visit/photos.ts',
  'features/hr/accounts/data/accounts.ts',
  'features/hr/console/data/hrConsole.ts',
  'features/payroll/owner/data/calls.ts',
  'features/payroll/payslips/data/payslipVault.ts',
  'features/sales/legacy/data/legacyReads.ts',
  'features/team/kit/writeNow.ts',
  'features/team/reviews/data/reviewCalls.ts',
  'ui/paper/exportPorts.ts',
];

test('what is sent while somebody waits is an `OnlineWrite`', () => {
  const files = readdirSync(SRC, { recursive: true, encoding: 'utf8' }).filter(
    (file) => /^(?:features|ui|shell)\/.*\.tsx?$/.test(file) && !/\.test\.|\/testing\/|[hH]andlers\.ts$/.test(file),
  );
  const known = new Set([...Object.keys(OTHERS), ...TO_MOVE]);
  expect(files.filter((file) => sends(file) && !known.has(file))).toEqual([]);
});
