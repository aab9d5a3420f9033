import { create } from 'zustand';

import { Toast } from '@/ui/status/Toast';

const useToast = create<{ readonly text: string | null }>(() => ({ text: null }));
const hide = () => useToast.setState({ text: null });

/** On any screen below "/crm". It stays when that screen gives way to the next. */
export const showCrmToast = (text: string): void => useToast.setState({ text });

export const CrmToast = () => <Toast text={useToast(({ text }) => text)} onDone={hide} />;
