export { MarketClassScreen as default } from '@/features/founders/reports/market/MarketClassScreen';
