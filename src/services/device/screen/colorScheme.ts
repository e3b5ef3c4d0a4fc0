import { Appearance } from 'react-native';

/** Sets the app's own colour scheme, also for what the system draws: menus, keyboards and dialogs. */
export function overrideColorScheme(scheme: 'light' | 'dark' | 'system') {
  Appearance.setColorScheme(scheme === 'system' ? 'unspecified' : scheme);
}
