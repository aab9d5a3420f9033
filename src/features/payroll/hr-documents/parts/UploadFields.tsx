/*
 * Lays out the three inputs of the upload form: category, title and file. Values and messages come
 * in from outside and edits go out as partial changes, so nothing is stored here. The file area
 * switches between an add tile and a file tile with a replace link, and both lead to the same
 * picker request.
 */
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { LinkButton } from '@/ui/button/LinkButton';
import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';
import { TextLine } from '@/ui/form/TextLine';
import { AddTile, FileTile } from '@/ui/pick/FileTile';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { TITLE_MAX, type UploadForm } from '../data/upload';
import type { UploadFormVM } from '../model/uploadVM';

interface Props {
  /**
   * Must be the form that vm was built from: vm says whether there is a file, while form says
   * whether that file is new or kept.
   */
  form: UploadForm;
  vm: UploadFormVM;
  /**
   * Carries only the field that was edited, such as a title alone. The form's owner merges it and
   * clears the found faults of the fields named in it, so passing further fields along would clear
   * their messages too.
   */
  onChange: (change: Partial<UploadForm>) => void;
  /**
   * Only asks for the picker to be shown; the chosen file arrives later through the form.
   */
  onPick: () => void;
}

/**
 * An error both adds its text under the field and marks the input as invalid. The file line from
 * vm decides between the tiles: if it is there, the file is new when form.file is set and
 * otherwise kept from the earlier upload. Without it the hint names what can be added, and no
 * replace link is shown.
 */
export function UploadFields({ form, vm: { chips, file, errors }, onChange, onPick }: Props) {
  const t = useT();
  return (
    <>
      <FormField label={t('payroll.type')} error={errors.category}>
        <Chips
          chips={chips}
          a11yLabel={t('payroll.type')}
          invalid={Boolean(errors.category)}
          onSelect={(category) => onChange({ category })}
        />
      </FormField>
      <FormField label={t('payroll.document_name')} error={errors.title}>
        <TextLine
          label={t('payroll.document_name')}
          placeholder={t('payroll.e_g_first_aid_certificate')}
          value={form.title}
          // a pasted name that is too long is refused in words, not cut unseen
          maxLength={2 * TITLE_MAX}
          invalid={Boolean(errors.title)}
          onChange={(title) => onChange({ title })}
        />
      </FormField>
      <FormField label={t('payroll.file')} error={errors.file}>
        <View style={styles.file}>
          {file ? (
            <FileTile
              file={form.file ? { kind: 'new', file: form.file } : { kind: 'kept' }}
              label={t('payroll.file')}
            />
          ) : (
            <AddTile label={t('payroll.add_the_file')} invalid={Boolean(errors.file)} onPress={onPick} />
          )}
          <View style={styles.words}>
            <Text variant="meta" numberOfLines={2} style={styles.hint}>
              {file ?? t('payroll.a_photo_or_a_pdf')}
            </Text>
            {file && <LinkButton label={t('services.replace')} onPress={onPick} />}
          </View>
        </View>
      </FormField>
    </>
  );
}

const styles = StyleSheet.create({
  file: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  words: { flex: 1, alignItems: 'flex-start' },
  hint: { color: tokens.textColors.secondary },
});
