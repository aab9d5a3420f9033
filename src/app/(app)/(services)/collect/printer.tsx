export { CollectPrinterScreen as default } from '@/features/collect/printer/CollectPrinterScreen';
