import { PageFrame } from './PageFrame';
import type { PageView } from './port';

export const getWebView = (): PageView | null => PageFrame;
