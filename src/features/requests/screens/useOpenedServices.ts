import { useState } from 'react';

import { type ServicesView, useServices } from '../useServices';

/** For a form: null until the data may be read, and then also behind the lock, or what was typed would be gone. */
export function useOpenedServices(): ServicesView | null {
  const services = useServices();
  const [opened, setOpened] = useState(false);
  if (!services.gated && !opened) setOpened(true);
  return opened ? services : null;
}
