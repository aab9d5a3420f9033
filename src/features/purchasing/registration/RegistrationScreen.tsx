import { useState } from 'react';
import { View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { SegmentTrack } from '@/ui/form/Segmented';

import { poApi } from '../data/poApi';
import type { PoTask } from '../data/task';
import { usePoRead } from '../data/usePoRead';
import { Alert } from '../kit/Alert';
import { Badge } from '../kit/Badge';
import { ListLine } from '../kit/ListLine';
import { box } from '../kit/look';
import { PoFrame } from '../kit/PoFrame';
import { QuietLine, Section } from '../kit/Section';
import { TaskRow } from '../kit/TaskRow';
import { usePoCtx } from '../kit/usePoCtx';
import { brandKey, brandLabel, groupBy } from '../model/brand';
import { dateText } from '../model/dayMath';
import { type RegistrationRow, registrationRows, regStageOf } from '../model/registration';
import { REGISTRATION_KEY } from '../reads/editTask';
import { DatesSheet } from './DatesSheet';

const PILL_TONES = { none: 'red', valid: 'green', renew: 'amber', expired: 'red' } as const;

async function loadRegistration() {
  const [registrations, missing, tasks] = await Promise.all([
    poApi.registrations(),
    poApi.missingDates(),
    poApi.tasks('all'),
  ]);
  return {
    rows: registrationRows(registrations, missing),
    missing: missing.count,
    cases: tasks.filter((task) => task.reg_stage),
  };
}

function datesLine({ t, lang }: ViewContext, { registered, expires }: RegistrationRow): string {
  const [from, to] = [dateText(registered, lang), dateText(expires, lang)];
  return to ? t(from ? 'po.reg_dates' : 'po.reg_ends', { from, to, date: to }) : t('po.reg_enter_both');
}

function Products({ rows, onEnter }: { rows: readonly RegistrationRow[]; onEnter: (row: RegistrationRow) => void }) {
  const ctx = usePoCtx();
  if (rows.length === 0) return <QuietLine text={ctx.t('po.reg_none')} />;
  return [...groupBy(rows, brandKey)].map(([key, own]) => (
    <Section key={key} title={isolateText(brandLabel(own[0], ctx.lang))}>
      {own.map((row) => (
        <ListLine
          key={row.skuId}
          title={isolateText(row.name)}
          sub={datesLine(ctx, row)}
          badge={{ tone: PILL_TONES[row.pill], text: ctx.t(`po.regp_${row.pill}`) }}
          onPress={row.pill === 'none' ? () => onEnter(row) : undefined}
        />
      ))}
    </Section>
  ));
}

function Cases({ cases }: { cases: readonly PoTask[] }) {
  const { t } = usePoCtx();
  if (cases.length === 0) return <QuietLine text={t('po.reg_no_cases')} />;
  return cases.map((task) => {
    const stage = regStageOf(task.reg_stage);
    return (
      <Section key={task.id}>
        <TaskRow task={task} />
        <View style={box.wrap}>
          <Badge
            tone={stage === 'questions' ? 'amber' : stage === 'approved' ? 'green' : 'blue'}
            text={t(`po.rs_${stage}`)}
          />
        </View>
      </Section>
    );
  });
}

export function RegistrationScreen() {
  const { t } = usePoCtx();
  const read = usePoRead(loadRegistration, REGISTRATION_KEY);
  const { rows = [], cases = [], missing = 0 } = read.data ?? {};
  const [segment, setSegment] = useState('products');
  const [entering, enter] = useState<RegistrationRow | null>(null);
  const segments = [
    { value: 'products', label: t('po.reg_products') },
    { value: 'progress', label: joined(t('po.reg_progress'), cases.length > 0 && String(cases.length)) ?? '' },
  ].map(({ value, label }) => ({ value, label, selected: value === segment }));
  return (
    <PoFrame
      title={t('po.reg_title')}
      read={read}
      tab="registration"
      over={<DatesSheet row={entering} onClose={() => enter(null)} />}
    >
      {missing > 0 && <Alert tone="amber" text={t('po.reg_banner', { count: missing })} />}
      <SegmentTrack segments={segments} onSelect={setSegment} />
      {segment === 'products' ? <Products rows={rows} onEnter={enter} /> : <Cases cases={cases} />}
    </PoFrame>
  );
}
