export { AskThreadScreen as default } from '@/features/founders/ask/screens/ThreadScreen';
