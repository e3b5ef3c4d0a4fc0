import { Appearance } from 'react-native';

/** Gives the app a colour scheme of its own, also where the system draws: menus, keyboards, dialogs. */
export function overrideColorScheme(scheme: 'light' | 'dark' | 'system') {
  Appearance.setColorScheme(scheme === 'system' ? 'unspecified' : scheme);
}
