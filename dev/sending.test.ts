import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

import { expect, test } from 'vitest';

const SRC = path.join(import.meta.dirname, '../src');

/** A request that may change something, sent by hand. */
const SENDS = [
  /\b(?:bffFetch|authedFetch|crmBff)\((?:[^()]|\([^()]*\))*?\bmethod\b/,
  /\b(?:request|callApi)\(\s*(?:method|'(?:POST|PUT|PATCH|DELETE)')/,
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
  'features/field/visits/data/transcribeNote.ts': 'reads: words for a recording',
  'features/field/visits/data/voiceNotes.ts': 'reads: words for a recording',
  'features/field/workday/visit/editVisit.ts': 'a road',
  'features/sales/legacy/data/legacyReads.ts': 'reads',
  'ui/paper/exportPorts.ts': 'a file that is made anew each time',
  'features/field/plan/data/suggestions.ts': 'reads',
  'features/field/workday/route/pings.ts': 'of the outbox',
  'features/payroll/owner/data/exportPayroll.ts': 'reads',
  'features/payroll/owner/data/payrollRoad.ts': 'a road',
  'features/purchasing/data/poWrites.ts': 'a road',
  'features/targets/board/screens/useReview.ts': 'reads: what a change would do',
  'features/social/media/uploadMedia.ts': 'a place for a file',
};

test('what is sent while somebody waits is an `OnlineWrite`', () => {
  const files = readdirSync(SRC, { recursive: true, encoding: 'utf8' }).filter(
    (file) => /^(?:features|ui|shell)\/.*\.tsx?$/.test(file) && !/\.test\.|\/testing\/|[hH]andlers\.ts$/.test(file),
  );
  expect(files.filter(sends).toSorted()).toEqual(Object.keys(OTHERS).toSorted());
});
