import { expect, test } from 'vitest';

import { type UploadedFile, type UploadPurpose, withFileIds } from './uploadedFiles';

const of = (purpose: UploadPurpose, fileId: string, slot?: string): UploadedFile => ({ purpose, fileId, slot });
const design = (fileId: string, slot?: string) => of('design_attachment', fileId, slot);

test.each<[string, object, UploadedFile[], object]>([
  [
    'leave.create',
    { days: 2, receipt_file_ids: ['old'] },
    [of('receipt', 'r1'), of('document', 'd'), of('visit_photo', 'r2')],
    { days: 2, receipt_file_ids: ['r1', 'r2'], medical_report_file_id: 'd' },
  ],
  ['hr_request.create', {}, [of('document', 'a'), of('document', 'b')], { passport_file_id: 'b' }],
  ['document.upload', {}, [of('document', 'a')], { file_id: 'a' }],
  ['task.submit', {}, [of('task_proof', 'a'), of('activity_photo', 'b')], { file_ids: ['a', 'b'] }],
  ['news.create', { attachments: ['old'] }, [of('news_attachment', 'a')], { attachments: ['a'] }],
  [
    'design_request.create',
    { attachments: { back: ['x'], front: ['y'] } },
    [design('a', 'attachments.front'), design('b', 'attachments.front')],
    { attachments: { back: ['x'], front: ['y', 'a', 'b'] } },
  ],
  ['design_request.create', { attachments: ['x'] }, [design('a', 'attachments.k')], { attachments: { k: ['a'] } }],
  ['design_comment.create', { attachments: ['x'] }, [design('a'), design('b')], { attachments: ['x', 'a', 'b'] }],
  ['design_comment.create', { attachments: null }, [design('a', 'attachments')], { attachments: ['a'] }],
])('%s %j gets its files where the server looks for them', (type, body, files, filled) => {
  const before = JSON.stringify(body);
  expect(withFileIds(type, { ...body }, files)).toEqual(filled);
  expect(JSON.stringify(body)).toBe(before);
});
