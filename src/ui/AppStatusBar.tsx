import { StatusBar } from 'react-native';

/**
 * The colour of the status bar's text: "light" for a dark screen. The one mounted last applies. Don't use a navigator's
 * `statusBarStyle` as well, because iOS allows an app only one of the two.
 */
export const AppStatusBar = ({ style }: { style: 'light' | 'dark' }) => (
  <StatusBar barStyle={style === 'light' ? 'light-content' : 'dark-content'} />
);
