/*
 * Shows the whole conversation of a request, with the bar for writing at the bottom. `useRequest`
 * gives both the request, used for the title line and the read-only state, and the comments, which
 * decide whether the page can be shown at all. The list jumps to its end whenever its last message
 * is a different one.
 */
import { useEffect, useRef } from 'react';
import type { ScrollView } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { Toast } from '@/ui/status/Toast';

import { Block } from '../desk/Block';
import { Caption } from '../desk/Caption';
import { hiddenOrGated, LeaveTo } from '../desk/hiddenOrGated';
import { StaleLine, Unread } from '../desk/Unread';
import { useBase } from '../desk/useBase';
import { DESIGN_PATH } from '../links';
import { Composer } from './Composer';
import { Message } from './Message';
import { useRequest } from './useRequest';

export function ThreadScreen({ id }: { readonly id: string }) {
  const base = useBase();
  const { ctx, nav, served } = base;
  const { read, comments, messages, openPhoto, toast, onToastDone } = useRequest(base, id);
  const scroll = useRef<ScrollView>(null);
  // Undefined while there are no messages, in which case the effect does nothing.
  const last = messages.at(-1)?.key;
  // Tied to the key of the last message and not to the list, so a changed receipt or a repeated
  // reading does not pull the reader away from older messages.
  useEffect(() => {
    if (last) scroll.current?.scrollToEnd({ animated: false });
  }, [last]);

  // Checked after the effect, because hooks may not follow an early return.
  const blocked = hiddenOrGated(base, comments);
  if (blocked) return blocked;
  if (!id || comments.status === 'not_found') return <LeaveTo path={DESIGN_PATH} />;
  // The request can arrive later than the comments; until then both names are undefined and the
  // line above the thread goes without them.
  const { title, request_no: no } = read.data?.request ?? {};
  return (
    <>
      <TaskFrame
        title={ctx.t('design.conversation')}
        backLabel={ctx.t('common.back')}
        onBack={nav.back}
        scrollRef={scroll}
        top={<Caption lines={1} text={joined(title && isolate(title), no && isolate(no))} />}
        refresh
        bar={served.comment && !read.data?.read_only && <Composer ctx={ctx} requestId={id} />}
      >
        <Block gap={10}>
          <StaleLine ctx={ctx} read={comments} />
          <Unread ctx={ctx} read={comments} />
          {comments.data && messages.length === 0 && <Caption text={ctx.t('design.no_messages_yet')} />}
          {messages.map((vm) => (
            <Message key={vm.key} vm={vm} onOpen={openPhoto} />
          ))}
        </Block>
      </TaskFrame>
      <Toast text={toast} onDone={onToastDone} />
    </>
  );
}
