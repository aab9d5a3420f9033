import { stripIsolates } from '@/core/format/bidi';
import { grouped } from '@/core/format/numbers';
import { bdi, esc, safeImg } from '@/ui/paper/html';

import { baghdadStamp } from '../../data/bonusV2';
import { dmyText } from '../formats';

// What the printed approvals of this family have in common. All text that they are given is escaped here.

/** For `shell`: tables of several columns, and the boxes that are signed. */
export const PAPER_STYLE = `
.grid{width:100%;border-collapse:collapse;margin:16px 0}
.grid th,.grid td{border:1px solid #C9C9C9;padding:5px 10px;text-align:start}
.grid th{background:#F0F0F0;font-weight:700}
.grid .n{text-align:center;white-space:nowrap}
.grid th{white-space:nowrap}
.grid th:first-child{width:38px}
.grid .changed td{background:#FFF6E5}
.grid .total td{background:#F7F7F7;font-weight:700;border-top:2px solid #9A9A9A}
.sign{width:calc(50% - 8px);display:flex;flex-direction:column;min-height:150px;padding:10px 14px;border:1px solid #9A9A9A}
.sign .role{color:#E30613;font-weight:700}
.sign .who{min-height:20px;margin-top:4px;font-size:14px;font-weight:700}
.sign .when{min-height:17px;color:#444}
.sign .image{display:flex;align-items:center;height:80px;margin-top:4px;color:#777}
.sign .image img{max-height:80px;max-width:220px}
.sign .said{white-space:pre-line;margin-top:auto;padding-top:7px;border-top:1px dashed #B5B5B5}
.sign .caption{color:#777}
.grid+p,.grid .total{break-before:avoid}`;

export const dinars = (amount: number): string => bdi(`${grouped(amount)} د.ع`);

const NAMES_ITS_ZONE = /T.*(?:Z|[+-]\d\d:?\d\d)$/;

/** 04/03/2026 10:22, by the clock in Baghdad. A value that names no time zone is Baghdad's already. */
export function timeText(value: string | null): string {
  const wall = value && NAMES_ITS_ZONE.test(value) ? baghdadStamp(value) : (value ?? '');
  return wall.length > 10 ? `${dmyText(wall)} ${wall.slice(11, 16)}` : dmyText(wall);
}

interface Column {
  readonly title: string;
  /** Numbers stand in the middle. */
  readonly number?: boolean;
}

export interface GridRow {
  /** HTML. */
  readonly cells: readonly string[];
  readonly look?: 'changed' | 'total' | undefined;
}

export function grid(columns: readonly Column[], rows: readonly GridRow[]): string {
  const place = (at: number) => (columns[at]?.number ? ' class="n"' : '');
  const head = columns.map(({ title }, at) => `<th${place(at)}>${esc(title)}</th>`).join('');
  const body = rows.map(
    ({ cells, look = '' }) =>
      `<tr class="${look}">${cells.map((cell, at) => `<td${place(at)}>${cell}</td>`).join('')}</tr>`,
  );
  return `<table class="grid"><thead><tr>${head}</tr></thead><tbody>${body.join('')}</tbody></table>`;
}

/** A bold word and what somebody wrote; nothing when there is nothing. */
export const said = (label: string, words: string | null): string =>
  words ? `<b>${label}</b> ${bdi(stripIsolates(words))}` : '';

export const paragraph = (html: string): string => (html ? `<p>${html}</p>` : '');

interface Signature {
  readonly role: string;
  readonly name: string | null;
  readonly time: string | null;
  readonly signature: string | null;
  readonly note?: string | null;
}

export function sigBox({ role, name, time, signature, note = null }: Signature): string {
  const image = safeImg(signature);
  return [
    `<div class="sign"><div class="role">${esc(role)}</div><div class="who">${esc(name)}</div>`,
    `<div class="when">${bdi(timeText(time))}</div>`,
    `<div class="image">${image ? `<img src="${image}" alt="">` : 'بدون توقيع محفوظ'}</div>`,
    note ? `<div class="said">${said('ملاحظة:', note)}</div>` : '',
    '</div>',
  ].join('');
}

interface Approved {
  readonly approver: string | null;
  readonly signature: string | null;
  readonly request: {
    readonly decided_by: string | null;
    readonly decided_at: string | null;
    readonly owner_note: string | null;
  };
}

export const ownerBox = ({ approver, signature, request }: Approved): string =>
  sigBox({
    role: 'موافقة المالك',
    name: approver ?? request.decided_by,
    time: request.decided_at,
    signature,
    note: request.owner_note,
  });

/** RQ_2026_12.pdf for the paper RQ/2026/12. */
export const paperFileName = (number: string): string => `${number.replace(/[^A-Za-z0-9_-]+/g, '_') || 'paper'}.pdf`;
