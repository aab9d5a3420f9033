import { useState } from 'react';
import { View } from 'react-native';

import { ask } from '@/core/feature/ask';
import { useWrite } from '@/core/feature/useWrite';
import { isolateText } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';

import type { ClientNote } from '../../clientbook/clientProfile';
import { deleteNote } from '../../clientbook/profileWrites';
import { Hint } from '../../kit/captions';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { look } from '../../kit/look';
import { RoundBtn } from '../../kit/RoundBtn';
import { whenLabel } from '../model/profileWords';
import { NoteSheet } from '../sheets/NoteSheet';
import type { CardProps } from './CardProps';

function metaOf(ctx: ViewContext, { id, by, brand, at }: ClientNote): string {
  if (id.startsWith('local:')) return ctx.t('workDay.unsent');
  const parts = { name: isolateText(by), brand: isolateText(brand ?? ''), when: whenLabel(ctx, at) };
  return ctx.t(brand ? 'clientProfile.notes.meta' : 'clientProfile.notes.metaNoBrand', parts);
}

export function NotesCard({ ctx, p: { notes }, clientId, none }: CardProps) {
  const { t } = ctx;
  const [isAdding, setAdding] = useState(false);
  const { send } = useWrite();

  async function remove(noteId: string): Promise<void> {
    const answer = await ask({
      title: t('clientProfile.notes.deleteTitle'),
      body: t('clientProfile.notes.deleteBody'),
      buttons: [
        { key: 'cancel', label: t('common.cancel'), style: 'cancel' },
        { key: 'delete', label: t('clientProfile.notes.delete'), style: 'destructive' },
      ],
    });
    if (answer === 'delete') await send(deleteNote(clientId, noteId));
  }
  return (
    <FileCard
      icon="chatbubble-outline"
      title={t('clientProfile.notes.title')}
      end={<RoundBtn icon="add" label={t('clientProfile.notes.add')} onPress={() => setAdding(true)} />}
    >
      <Hint text={notes.length === 0 && none('clientProfile.notes.empty')} />
      {notes.map((note) => (
        <View key={note.id} style={look.line}>
          <IconRow
            icon="chatbubble-outline"
            tone="blue"
            title={isolateText(note.body)}
            sub={metaOf(ctx, note)}
            style={look.grow}
          />
          {note.mine && (
            <RoundBtn
              tone="gray"
              icon="trash-outline"
              label={t('clientProfile.notes.delete')}
              onPress={() => void remove(note.id)}
            />
          )}
        </View>
      ))}
      <NoteSheet clientId={clientId} visible={isAdding} onClose={() => setAdding(false)} />
    </FileCard>
  );
}
