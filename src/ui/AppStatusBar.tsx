import { StatusBar } from 'react-native';

/**
 * Sets the colour of the status bar's text and icons: "light" for a dark screen. If several are mounted, the last one
 * applies. Don't use a navigator's `statusBarStyle` as well, because iOS allows an app only one of the two.
 */
export const AppStatusBar = ({ style }: { style: 'light' | 'dark' }) => (
  <StatusBar barStyle={style === 'light' ? 'light-content' : 'dark-content'} />
);
