/*
 * Shows a banner, or nothing for null and empty text.
 */
import { ErrorBanner } from '@/ui/status/ErrorBanner';

export const ErrorText = ({ text }: { text: string | null }) => (text ? <ErrorBanner text={text} /> : null);
