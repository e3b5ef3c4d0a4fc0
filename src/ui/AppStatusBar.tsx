import { StatusBar } from 'react-native';

/** `style` is the colour of the bar's content: light on a dark screen. */
export const AppStatusBar = ({ style }: { style: 'light' | 'dark' }) => (
  <StatusBar barStyle={style === 'light' ? 'light-content' : 'dark-content'} />
);
