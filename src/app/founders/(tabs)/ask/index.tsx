export { AskStartScreen as default } from '@/features/founders/ask/screens/StartScreen';
