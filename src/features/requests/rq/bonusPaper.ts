import { approvalPage, boxRow } from '@/ui/paper/approvalPage';
import { bdi, esc } from '@/ui/paper/html';

import type { BonusPaper } from './bonusRecords';
import { dmyText, pctLabel } from './formats';
import { dayText, ownerBox, PAPER_STYLE, paragraph, said, signs } from './paperParts';

const CHANNELS: Readonly<Record<string, string>> = { invoice: 'الفاتورة', vendaro: 'فيندارو' };

/** For a change of one item's bonus. Later requests have a letter. */
export function bonusPaperHtml(paper: BonusPaper, stamp: string): string {
  const { request } = paper;
  const { applies_on: channel, starts_on: start } = request;
  const facts = [
    boxRow('المدير القطري', esc(request.by)),
    boxRow('العلامة', bdi(request.brand)),
    boxRow('المادة', bdi(request.item), 'big'),
    boxRow('تاريخ الطلب', bdi(dayText(request.at))),
    boxRow('البونص الحالي', bdi(pctLabel(request.current_pct))),
    boxRow('البونص المطلوب', bdi(pctLabel(request.proposed_pct))),
    boxRow('البونص الموافق عليه', bdi(pctLabel(request.approved_pct ?? request.proposed_pct)), 'big good'),
    channel ? boxRow('يُطبّق على', esc(CHANNELS[channel] ?? channel)) : '',
    start ? boxRow('يبدأ من', bdi(dmyText(start))) : '',
  ];
  return approvalPage({
    title: 'موافقة تغيير بونص',
    number: paper.number,
    body: [
      `<table class="box">${facts.join('')}</table>`,
      paragraph(said('السبب:', request.reason)),
      signs(ownerBox(paper), '<div class="blank"></div>'),
    ].join(''),
    style: PAPER_STYLE,
    stamp,
  });
}
