/*
 * Draws the Today card as the post would look there, and below it the rows that sum up what is
 * about to be sent. All of it comes ready from `vm`; the one thing that goes back is the step that
 * a row's link leads to.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { LinkButton } from '@/ui/button/LinkButton';
import { FormField } from '@/ui/form/FormField';
import { Divider } from '@/ui/list/Divider';
import { PulseCard } from '@/ui/list/PulseCard';
import { Tile } from '@/ui/list/Tile';

import { CompanyNews } from '../../CompanyNews';
import { RowText } from '../../parts/RowText';
import type { Step } from '../model/opening';
import type { PreviewVM } from '../model/previewVM';

/**
 * Titles serve as keys, so no two rows of one preview may share a title. The divider stands before
 * each row but the first: four rows get three.
 */
export function PreviewStep({ vm, onStep }: { vm: PreviewVM; onStep: (step: Step) => void }) {
  const t = useT();
  return (
    <>
      {vm.today && (
        <FormField label={t('news.how_it_looks_on_today')}>
          <CompanyNews vm={vm.today} />
        </FormField>
      )}
      <FormField label={t('news.before_you_send')}>
        <PulseCard>
          {vm.rows.map(({ icon, title, sub, action }, at) => (
            <Fragment key={title}>
              {at > 0 && <Divider />}
              <View style={styles.row}>
                <Tile tone="stone" icon={icon} />
                <RowText title={title} meta={sub} />
                {action && <LinkButton small label={action.label} onPress={() => onStep(action.step)} />}
              </View>
            </Fragment>
          ))}
        </PulseCard>
      </FormField>
    </>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 } });
