/*
 * Shows in a sheet who has read a post and who has not. No state is switched here: each piece is
 * drawn when its part of `vm` is filled, and `readersVM` fills them so that spinner, error and
 * sections do not meet. More rows, another try and closing are left to the caller.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { LinkButton } from '@/ui/button/LinkButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { PressRow } from '@/ui/list/PressRow';
import { QuestionSheet } from '@/ui/sheet/QuestionSheet';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { RowText } from '../../parts/RowText';
import { Toast } from '../../parts/Toast';
import type { ReadersVM } from '../model/readersVM';
import { Quiet } from './Quiet';

interface Props {
  visible: boolean;
  /** The title of the post. */
  subtitle: string;
  vm: ReadersVM;
  /**
   * Does not tell which section was pressed. `readersVM` cuts both at the same limit, so raising
   * it can lengthen both.
   */
  onMore: () => void;
  /**
   * Reached only through an error that has a `retry` text, which a post that was not found does
   * not have.
   */
  onRetry: () => void;
  onClose: () => void;
}

/**
 * The id of a reader is the key within a section, and a hairline is drawn above each row but the
 * first.
 */
export const ReadersSheet = ({ visible, subtitle, vm, onMore, onRetry, onClose }: Props) => (
  <QuestionSheet visible={visible} title={vm.title} body={subtitle} onClose={onClose}>
    {vm.loading && <ActivityIndicator accessibilityLabel={vm.title} color={tokens.textColors.secondary} />}
    <Toast text={vm.error?.text ?? null} />
    {vm.error?.retry && <PulseCta label={vm.error.retry} onPress={onRetry} />}
    {vm.sections.map(({ key, title, rows, empty, more }) => (
      <View key={key}>
        <Text variant="label" weight="semibold" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Quiet text={empty} />
        {rows.map(({ key: id, name, job, when }, at) => (
          <PressRow key={id} accessibilityLabel={joinA11y(name, job, when)} style={[styles.row, at > 0 && styles.next]}>
            <RowText title={name} meta={job} />
            <Quiet text={when} />
          </PressRow>
        ))}
        {more && <LinkButton small label={more} onPress={onMore} />}
      </View>
    ))}
  </QuestionSheet>
);

const styles = StyleSheet.create({
  title: { marginVertical: 6, color: tokens.textColors.secondary },
  row: { minHeight: 52, paddingVertical: 6 },
  next: { borderTopWidth: 1, borderColor: tokens.line.hair },
});
