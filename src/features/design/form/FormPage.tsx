import type { ComponentProps, PropsWithChildren, ReactNode } from 'react';
import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { StickyBar } from '@/ui/page/StickyBar';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { Block } from '../desk/Block';

/** What the shell of the forms gives each of its tabs. */
export interface TabProps {
  /** Drawn above the form: whom the request is for, and the tabs. */
  readonly top: ReactNode;
  /** Another tab is shown. */
  readonly away: boolean;
}

interface Props {
  readonly title?: string;
  readonly top?: ReactNode;
  readonly onBack: () => void;
  readonly onStepBack?: (() => void) | null;
  /** Why the last press came to nothing. */
  readonly banner?: string | null;
  readonly action: Omit<ComponentProps<typeof StickyBar>, 'bottom'> | null;
  readonly page?: ComponentProps<typeof TaskFrame>['page'];
}

export function FormPage({ title, banner, action, children, ...frame }: PropsWithChildren<Props>) {
  const t = useT();
  // beside the button, where it is seen however far the form is scrolled
  const bar = (
    <>
      {banner ? (
        <View style={{ paddingHorizontal: 16, paddingVertical: 8 }}>
          <ErrorBanner text={banner} />
        </View>
      ) : null}
      {action && <StickyBar {...action} bottom={0} />}
    </>
  );
  return (
    <TaskFrame {...frame} title={title ?? t('design.new_request')} backLabel={t('common.back')} bar={bar}>
      <Block>{children}</Block>
    </TaskFrame>
  );
}
