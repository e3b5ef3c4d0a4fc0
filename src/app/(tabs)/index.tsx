export { StartScreen as default } from '@/settings/screens/StartScreen';
