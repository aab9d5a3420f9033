import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Photo } from '@/platform/photo/Photo';
import { Press } from '@/ui/button/Press';
import { filePath } from '@/ui/files/filePath';
import { cachedFileUrl } from '@/ui/files/fileUrls';
import { usePhotoUrl } from '@/ui/files/usePhotoUrl';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { layout } from '../../kit/layout';
import { Line } from '../../kit/Line';
import type { TaskFileVM } from '../model/detailVM';
import { FileRow } from './FileRow';

/** A tap unfolds it, and folds it again. */
function PersonPhoto({ fileId }: { fileId: string }) {
  const t = useT();
  const url = usePhotoUrl(fileId, cachedFileUrl);
  const [isOpen, setIsOpen] = useState(false);
  const [isBroken, setIsBroken] = useState(false);
  if (url === null || isBroken) return <Line text={t('tasks.photo_unavailable')} variant="caption" />;
  return (
    <Press
      accessibilityLabel={t('tasks.photo_label')}
      aria-expanded={isOpen}
      onPress={() => setIsOpen(!isOpen)}
      style={[styles.box, isOpen ? styles.open : styles.folded]}
    >
      {url ? (
        <Photo uri={url} fit={isOpen ? 'contain' : 'cover'} style={styles.fill} onError={() => setIsBroken(true)} />
      ) : (
        <ActivityIndicator {...hidden()} color={tokens.brand.trust} />
      )}
    </Press>
  );
}

/** The proof that somebody has sent. */
export function SentFiles({ files, onOpen }: { files: readonly TaskFileVM[]; onOpen: (path: string) => void }) {
  const photos = files.filter(({ kind }) => kind === 'image');
  return (
    <>
      {photos.length > 0 && (
        <View style={layout.wrap}>
          {photos.map(({ id }) => (
            <PersonPhoto key={id} fileId={id} />
          ))}
        </View>
      )}
      {files.map(({ id, kind, label }) =>
        kind === 'image' ? null : <FileRow key={id} label={label} onPress={() => onOpen(filePath(id, label))} />,
      )}
    </>
  );
}

const styles = StyleSheet.create({
  box: { justifyContent: 'center', overflow: 'hidden', borderRadius: 14, backgroundColor: tokens.surfaces.sunken },
  folded: { width: 84, height: 84 },
  open: { width: '100%', height: 260 },
  fill: { width: '100%', height: '100%' },
});
