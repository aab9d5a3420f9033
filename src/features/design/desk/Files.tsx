import { StyleSheet, View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { Press } from '@/ui/button/Press';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Rest } from './Block';
import { Caption } from './Caption';
import type { FileVM } from './fileVM';

interface Props<File> {
  readonly files: readonly File[];
  readonly onOpen: (file: File) => void;
}

export const Files = <File extends FileVM>({ files, onOpen }: Props<File>) =>
  files.length > 0 && (
    <View>
      {files.map((file, at) => (
        <FileRow key={file.key} file={file} first={at === 0} onOpen={() => onOpen(file)} />
      ))}
    </View>
  );

function FileRow({
  file: { name, ext, meta, link },
  first,
  onOpen,
}: {
  file: FileVM;
  first: boolean;
  onOpen: () => void;
}) {
  const style = [styles.row, !first && styles.rule];
  const isPage = link?.kind === 'open' && link.external;
  // a word that is no file type would stand in English on an Arabic page
  const icon = ext === 'LINK' || (ext === 'FILE' && isPage) ? 'link' : ext === 'FILE' ? 'doc' : null;
  const content = (
    <>
      <View style={styles.badge}>
        {icon ? (
          <LeaveIcon name={icon} size={16} color={tokens.textColors.stoneInk} />
        ) : (
          <Text variant="micro" weight="heavy" fixed style={{ color: tokens.textColors.stoneInk }}>
            {ext}
          </Text>
        )}
      </View>
      <Rest>
        <Text variant="label" numberOfLines={1}>
          {isolateText(name)}
        </Text>
        <Caption text={meta} />
      </Rest>
    </>
  );
  if (!link) return <View style={style}>{content}</View>;
  return (
    <Press
      accessibilityRole="link"
      accessibilityLabel={joinA11y(!icon && ext, name, meta)}
      dim={0.7}
      onPress={onOpen}
      style={style}
    >
      {content}
      <LeaveIcon name={isPage ? 'ext' : 'down'} size={18} color={tokens.textColors.secondary} />
    </Press>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 48, paddingVertical: 6 },
  rule: { borderTopWidth: 1, borderColor: tokens.line.hair },
  badge: {
    minWidth: 42,
    alignItems: 'center',
    padding: 6,
    borderRadius: 8,
    backgroundColor: tokens.surfaces.neutralFill,
  },
});
