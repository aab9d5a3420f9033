import { Children, Fragment, isValidElement, type PropsWithChildren } from 'react';

import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';

/** The lines of a form on one card, with a hairline between them. */
export const CardLines = ({ children }: PropsWithChildren) => (
  <Card>
    {Children.toArray(children).map((line, at) => (
      <Fragment key={isValidElement(line) ? line.key : null}>
        {at > 0 && <Divider />}
        {line}
      </Fragment>
    ))}
  </Card>
);
