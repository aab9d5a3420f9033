import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Meter } from '../../charts/Meter';
import { counted } from '../../copy/amounts';
import type { ReportInfo } from '../../copy/figures';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { Avatar } from '../../kit/Avatar';
import { Card } from '../../kit/Card';
import { hairline, FoundersList } from '../../kit/FoundersList';
import { FoundersSection } from '../../kit/FoundersSection';
import { Pill } from '../../kit/Pill';
import { Quiet } from '../../kit/Quiet';
import { Row } from '../../kit/Row';
import { periodWords } from '../frame/headline';
import { ReportFrame } from '../frame/ReportFrame';
import type { RowMenu } from '../frame/rowMenu';
import { useReportState } from '../frame/useReportState';
import { CompanyTarget } from '../parts/CompanyTarget';
import { InfoDot, InfoPress, InfoSheet } from '../parts/InfoSheet';
import { targets } from './targetsReport';
import { type BrandMeterVM, METER_COLOR, type TargetsVM, targetsVM } from './view';

/** The company, its brands and its representatives against their targets. */
export function TargetsReportScreen() {
  const { lang, r } = useBoardCopy();
  const state = useReportState(targets);
  return (
    <ReportFrame kind={targets} state={state} sub={r(periodWords(state.q.data?.period ?? null, lang))}>
      {(report, menu) => <Body view={targetsVM(report, lang)} menu={menu} />}
    </ReportFrame>
  );
}

function Body({ view: { company, brands, reps }, menu }: { view: TargetsVM; menu: RowMenu }) {
  const { t, r, lang } = useBoardCopy();
  const [info, setInfo] = useState<ReportInfo | null>(null);
  const explain = { label: t('founders.tap_for_info'), onPress: () => setInfo(reps.info) };
  return (
    <>
      {company && (
        <CompanyTarget title={t('founders.company_target')} target={company} sub={company.sub} onInfo={setInfo} />
      )}
      {brands.length > 0 && (
        <>
          <FoundersSection title={t('founders.by_brand')} />
          <Card style={styles.brands}>
            {brands.map((brand, at) => (
              <View key={brand.key} style={at > 0 && hairline}>
                <BrandMeter brand={brand} onInfo={setInfo} onLongPress={menu(brand.name, brand.pct)} />
              </View>
            ))}
          </Card>
        </>
      )}
      <FoundersSection title={t('founders.reps')} link={explain} />
      {reps.rows.length === 0 && <Quiet text={t('founders.no_rep_targets')} />}
      {reps.total ? <Quiet text={r(counted(lang, 'n_reps', reps.total))} /> : null}
      {reps.rows.length > 0 && (
        <View style={styles.reps}>
          <FoundersList>
            {reps.rows.map(({ id, initials, name, sub, pill, tone }) => (
              <Row
                key={id}
                lead={<Avatar initials={initials} />}
                title={name}
                sub={sub}
                end={<Pill label={pill} tone={tone} />}
                accessibilityLabel={joinA11y(name, sub, pill)}
                onLongPress={menu(name, [sub, pill].filter(Boolean).join(' · '))}
              />
            ))}
          </FoundersList>
        </View>
      )}
      <Quiet text={t('founders.same_as_sales')} />
      <InfoSheet info={info} onClose={() => setInfo(null)} />
    </>
  );
}

interface MeterProps {
  brand: BrandMeterVM;
  onInfo: (info: ReportInfo) => void;
  onLongPress?: () => void;
}

const BrandMeter = ({ brand: { name, pct, tone, fill, tick, info }, onInfo, onLongPress }: MeterProps) => (
  <InfoPress label={joinA11y(name, pct)} onPress={() => onInfo(info)} onLongPress={onLongPress} style={styles.brand}>
    <View style={styles.head}>
      <Text variant="label" style={styles.name}>
        {name}
      </Text>
      <Text variant="label" weight="bold" style={styles.ink}>
        {pct}
      </Text>
      <InfoDot />
    </View>
    <Meter fill={fill} tick={tick} color={METER_COLOR[tone]} />
  </InfoPress>
);

const ink = { color: tokens.textColors.primary };
const styles = StyleSheet.create({
  ink,
  brands: { paddingVertical: 4 },
  brand: { gap: 8, paddingVertical: 12, userSelect: 'none' },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { ...ink, flex: 1 },
  reps: { marginTop: 8 },
});
