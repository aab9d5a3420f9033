import { useState } from 'react';

import { isolate } from '@/core/format/bidi';
import { formatDate } from '@/core/format/dates';
import { decimalInput, readDecimal } from '@/core/format/typed';
import { serverText, type ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';

import { BONUS_ROWS } from '../../data/bonusV2';
import type { BonusDetail, BonusPaper } from '../data/bonusRecords';
import { brandName, changeText, pctLabel, rt } from '../formats';
import { bonusDecidePayload, stepBonusPct, validBonusPct } from '../model/bonusDecision';
import { bonusV2PaperHtml } from '../papers/bonusLetter';
import { bonusPaperHtml } from '../papers/bonusPaper';
import { BonusImpactSheet } from '../parts/BonusImpactSheet';
import { BonusItems } from '../parts/BonusItems';
import { PercentLine } from '../parts/PercentLine';
import { RqActions } from '../parts/RqActions';
import { RqHead } from '../parts/RqHead';
import { RqPage, type RqScroll } from '../parts/RqPage';
import { RqPaper } from '../parts/RqPaper';
import { rqPath, useBonusDetail, useBonusImpact, useBonusPaper } from '../reads';

/** One request for other free goods with an order. */
export function BonusScreen({ id, scroll }: { id: string; scroll?: RqScroll }) {
  return (
    <RqPage scroll={scroll} title="bonus_title" query={useBonusDetail(id)}>
      {(d, ctx) => <Detail ctx={ctx} d={d} />}
    </RqPage>
  );
}

const PLACES = 2;

const htmlOf = (paper: BonusPaper, stamp: string): string =>
  paper.request.v2 ? bonusV2PaperHtml(paper) : bonusPaperHtml(paper, stamp);

/** What would change: for each way of ordering, or for the one item of an older request. */
function changeFacts(ctx: ViewContext, { v2, applies_on: channel, ...d }: BonusDetail): [string, string | null][] {
  const t = rt(ctx);
  if (!v2) {
    return [
      [t('bonus_now'), pctLabel(d.current_pct)],
      [t('bonus_proposed'), pctLabel(d.proposed_pct)],
      [t('bonus_approved'), pctLabel(d.approved_pct)],
      [t('bonus_channel'), channel && (serverText(ctx, `requests.bonus_row_${channel}`) || channel)],
    ];
  }
  return BONUS_ROWS.map((key) => {
    const row = v2.rows[key];
    const now = row && row.current !== null ? isolate(pctLabel(row.current)) : t('bonus_none');
    return [t(`bonus_row_${key}`), row ? changeText(ctx.lang, now, isolate(pctLabel(row.proposed))) : null];
  });
}

function Detail({ ctx, d }: { ctx: ViewContext; d: BonusDetail }) {
  const t = rt(ctx);
  const { v2 } = d;
  const isApproved = d.status === 'approved';
  const paper = useBonusPaper(d.id, isApproved);
  /** Null until the sheet was opened once: from then on it keeps its figures, also while it slides away. */
  const [isOpen, setIsOpen] = useState<boolean | null>(null);
  const impact = useBonusImpact(d.id, isOpen !== null);
  const [pctText, setPctText] = useState(String(d.proposed_pct));
  // one percentage cannot stand for two channels: such a request is approved as it was asked
  const pct = v2 ? null : readDecimal(pctText, PLACES);
  const isValid = v2 !== null || validBonusPct(pct);
  const brands = v2?.brands.map((brand) => brandName(ctx.lang, brand)).join(ctx.lang === 'ar' ? '، ' : ', ');

  return (
    <>
      <RqHead
        ctx={ctx}
        request={d}
        title={brands || d.brand}
        sub={v2 ? t(`bonus_scope_${v2.scope}`) : d.item}
        note={d.reason}
        facts={[...changeFacts(ctx, d), [t('starts_on'), d.starts_on && formatDate(d.starts_on, ctx.lang)]]}
      />
      {v2?.scope === 'items' && <BonusItems ctx={ctx} change={v2} />}
      <GhostButton label={t('impact_open')} icon="info" onPress={() => setIsOpen(true)} />
      <RqActions
        ctx={ctx}
        path={rqPath('bonus', d.id)}
        request={d}
        approval={(note) => bonusDecidePayload(true, d.proposed_pct, pct, note)}
        problem={isValid ? null : 'problem_pct'}
      >
        {v2 ? null : (
          <PercentLine
            ctx={ctx}
            label={t('bonus_granted')}
            text={pctText}
            onText={(text) => setPctText(decimalInput(text, { places: PLACES, max: 3 }))}
            onStep={(direction) => setPctText(String(stepBonusPct(pct ?? d.proposed_pct, direction)))}
            danger={!isValid}
          />
        )}
      </RqActions>
      {isApproved && <RqPaper ctx={ctx} query={paper} htmlOf={htmlOf} />}
      <BonusImpactSheet ctx={ctx} visible={isOpen === true} query={impact} onClose={() => setIsOpen(false)} />
    </>
  );
}
