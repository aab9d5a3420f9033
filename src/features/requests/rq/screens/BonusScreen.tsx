import { useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { CardRow } from '@/ui/collect/CardRow';
import { baghdadNow } from '@/ui/paper/baghdadNow';
import { GhostButton } from '@/ui/pulse/GhostButton';
import { FieldLabel } from '@/ui/shared/FieldLabel';

import { bonusDecidePayload, stepBonusPct, validBonusPct } from '../bonusDecision';
import { bonusV2PaperHtml } from '../bonusLetter';
import { bonusPaperHtml } from '../bonusPaper';
import type { BonusDetail, BonusPaper } from '../bonusRecords';
import { arBrand } from '../bonusV2';
import { dmyText, pctLabel, rt } from '../formats';
import { BonusImpactSheet } from '../parts/BonusImpactSheet';
import { BonusScope } from '../parts/BonusScope';
import { RqActions } from '../parts/RqActions';
import { RqHead } from '../parts/RqHead';
import { RqPage, type RqScroll } from '../parts/RqPage';
import { Stepper } from '../parts/Stepper';
import { rqPath, useBonusDetail, useBonusImpact, useBonusPaper } from '../reads';
import { decimalInput, parseDecimal } from '../typedNumbers';

/** One request for other free goods with an order. */
export function BonusScreen({ id, scroll }: { id: string; scroll?: RqScroll }) {
  return (
    <RqPage scroll={scroll} title="bonus_title" query={useBonusDetail(id)}>
      {(d, ctx) => <Detail ctx={ctx} d={d} />}
    </RqPage>
  );
}

const PLACES = 2;

const htmlOf = (paper: BonusPaper): string =>
  paper.request.v2 ? bonusV2PaperHtml(paper) : bonusPaperHtml(paper, baghdadNow());

function Detail({ ctx, d }: { ctx: ViewContext; d: BonusDetail }) {
  const t = rt(ctx);
  const { v2 } = d;
  const { data } = useBonusPaper(d.id, d.status === 'approved');
  const [hasAsked, setHasAsked] = useState(false);
  const [isOpen, setIsOpen] = useState(false);
  const impact = useBonusImpact(d.id, hasAsked);
  const [pctText, setPctText] = useState(String(d.proposed_pct));
  const pct = parseDecimal(pctText, PLACES);
  // one percentage cannot stand for two channels: such a request is approved as it was asked
  const choosesPct = d.can_decide && !v2;
  const isValid = !choosesPct || validBonusPct(pct);
  const brands = v2?.brands.map((brand) => (ctx.lang === 'ar' ? arBrand(brand) : brand.name)).join('، ');

  return (
    <>
      <RqHead
        ctx={ctx}
        request={d}
        title={brands || d.brand}
        note={d.reason}
        facts={[
          [t('item'), v2 ? null : d.item],
          [t('bonus_now'), v2 ? null : pctLabel(d.current_pct)],
          [t('bonus_proposed'), v2 ? null : pctLabel(d.proposed_pct)],
          [t('bonus_approved'), v2 ? null : pctLabel(d.approved_pct)],
          [t('bonus_channel'), d.applies_on && (t(`bonus_row_${d.applies_on}`) || d.applies_on)],
          [t('starts_on'), dmyText(d.starts_on)],
        ]}
      />
      {v2 ? <BonusScope ctx={ctx} change={v2} /> : null}
      <GhostButton
        label={t('impact_open')}
        icon="info"
        onPress={() => {
          setHasAsked(true);
          setIsOpen(true);
        }}
      />
      {choosesPct ? (
        <CardRow>
          <FieldLabel label={t('bonus_approved')} />
          <Stepper
            text={pctText}
            onText={(text) => setPctText(decimalInput(text, PLACES))}
            onStep={(direction) => setPctText(String(stepBonusPct(pct ?? d.proposed_pct, direction)))}
            minusLabel={t('less')}
            plusLabel={t('more')}
            valueLabel={t('bonus_approved')}
            decimal
            danger={!isValid}
          />
        </CardRow>
      ) : null}
      <RqActions
        ctx={ctx}
        path={rqPath('bonus', d.id)}
        request={d}
        approval={(note) => bonusDecidePayload(true, d.proposed_pct, choosesPct ? pct : null, note)}
        problem={isValid ? null : 'problem_pct'}
        paper={{ data, html: htmlOf }}
      />
      <BonusImpactSheet ctx={ctx} visible={isOpen} query={impact} onClose={() => setIsOpen(false)} />
    </>
  );
}
