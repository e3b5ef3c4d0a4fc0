import { StatusBar } from 'react-native';

/**
 * `style` is the colour of the bar's content: light on a dark screen. The one mounted last counts. A
 * navigator's own `statusBarStyle` can't stand beside it: iOS allows the app only one of the two ways.
 */
export const AppStatusBar = ({ style }: { style: 'light' | 'dark' }) => (
  <StatusBar barStyle={style === 'light' ? 'light-content' : 'dark-content'} />
);
