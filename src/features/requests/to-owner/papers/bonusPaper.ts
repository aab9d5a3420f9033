import { lookUp } from '@/core/feature/lookUp';
import { dmy } from '@/core/format/days';
import { bdi, esc } from '@/ui/paper/html';
import { signs } from '@/ui/paper/sheetStyle';
import { row, shell } from '@/ui/paper/shell';

import type { BonusPaper } from '../data/bonusRecords';
import { dmyText, pctLabel } from '../formats';
import { ownerBox, PAPER_STYLE, paragraph, said } from './paperParts';

const CHANNELS: Readonly<Record<string, string>> = { invoice: 'الفاتورة', vendaro: 'فيندارو' };

/** For a change of one item's bonus. Later requests have a letter. */
export function bonusPaperHtml(paper: BonusPaper, stamp: string): string {
  const { request } = paper;
  const { applies_on: channel, starts_on: start } = request;
  const facts = [
    row('المدير القطري', esc(request.by)),
    row('العلامة', bdi(request.brand)),
    row('المادة', bdi(request.item), 'big'),
    row('تاريخ الطلب', bdi(dmy(request.at))),
    row('البونص الحالي', bdi(pctLabel(request.current_pct))),
    row('البونص المطلوب', bdi(pctLabel(request.proposed_pct))),
    row('البونص الموافق عليه', bdi(pctLabel(request.approved_pct ?? request.proposed_pct)), 'big good'),
    channel ? row('يُطبّق على', esc(lookUp(CHANNELS, channel) ?? channel)) : '',
    start ? row('يبدأ من', bdi(dmyText(start))) : '',
  ];
  const body = [
    `<table class="box">${facts.join('')}</table>`,
    paragraph(said('السبب:', request.reason)),
    signs(ownerBox(paper)),
  ].join('');
  return shell('موافقة تغيير بونص', paper.number, body, stamp, PAPER_STYLE);
}
