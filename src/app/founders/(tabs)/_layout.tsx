export { FoundersTabsLayout as default } from '@/shell/founders/FoundersTabsLayout';
