import {
  createContext,
  type PropsWithChildren,
  useContext,
  useEffect,
  useLayoutEffect,
  useState,
} from 'react';
import { useColorScheme, useWindowDimensions } from 'react-native';
import { useStore } from '@/services/createStore';
import { overrideColorScheme } from '@/services/device/screen/colorScheme';
import { useAuth } from '@/services/session/AuthProvider';
import { useUserInit } from '@/services/user/userInit';
import { type AccountAppearance, createAccountAppearance } from './accountAppearance';
import type { ColorModePreference } from './appearance';
import { DEFAULT_THEME, getThemeColors, type ThemeColors, type ThemeName } from './colors';
import { type FontFamilySet, type FontSize, type FontStyle, fontFamilies, fontSizes } from './typefaces';

export type ThemeState = {
  themeName: ThemeName;
  colorMode: 'light' | 'dark';
  /** As the user chose it; "system" follows the device. */
  colorModePreference: ColorModePreference;
  colors: ThemeColors;
  fontStyle: FontStyle;
  fontSize: FontSize;
  fontFamily: FontFamilySet;
  /** Multiply point sizes by it. */
  fontScale: number;
  /** The device's own text scale, which the system applies by itself. */
  systemFontScale: number;
  setTheme: (name: ThemeName) => Promise<void>;
  setColorMode: (mode: ColorModePreference) => Promise<void>;
  setFontStyle: (style: FontStyle) => Promise<void>;
  setFontSize: (size: FontSize) => Promise<void>;
  /** Until this account's choices have been read from the device. */
  isLoading: boolean;
};

const ThemeContext = createContext<ThemeState | null>(null);

export function useTheme(): ThemeState {
  const theme = useContext(ThemeContext);
  if (!theme) throw new Error('useTheme must be used within a ThemeProvider');
  return theme;
}

/** For what is also drawn above the provider, where the app is dark. */
export const useColorsAnywhere = () =>
  useContext(ThemeContext)?.colors ?? getThemeColors(DEFAULT_THEME, 'dark');

/** Publishes the signed-in account's look. A change of account changes the look and leaves the children mounted. */
export function ThemeProvider({ children }: PropsWithChildren) {
  const { user } = useAuth();
  const userId = user?.id ?? null;

  const [account, setAccount] = useState(() => createAccountAppearance(userId));
  if (account.userId !== userId) setAccount(createAccountAppearance(userId));
  // Before the browser paints: there the choices are at hand at once, and the default look would flash.
  useLayoutEffect(() => account.open(), [account]);

  const { values, isLoading } = useStore(account.state);
  const { color_theme, appearance_mode, font_style, font_size } = values;
  const systemMode = useColorScheme() === 'dark' ? 'dark' : 'light';
  const colorMode = appearance_mode === 'system' ? systemMode : appearance_mode;
  const { fontScale: systemFontScale } = useWindowDimensions();

  useEffect(() => {
    if (!isLoading) overrideColorScheme(appearance_mode);
  }, [isLoading, appearance_mode]);

  const theme: ThemeState = {
    themeName: color_theme,
    colorMode,
    colorModePreference: appearance_mode,
    colors: getThemeColors(color_theme, colorMode),
    fontStyle: font_style,
    fontSize: font_size,
    fontFamily: fontFamilies[font_style],
    fontScale: fontSizes[font_size],
    systemFontScale,
    ...account.setters,
    isLoading,
  };

  return (
    <ThemeContext value={theme}>
      {user && !isLoading && <ProfileAppearance key={user.id} account={account} email={user.email} />}
      {children}
    </ThemeContext>
  );
}

/** Takes over what the service's profile holds, each time it arrives. */
function ProfileAppearance({ account, email }: { account: AccountAppearance; email: string | undefined }) {
  const { data: profile, dataUpdatedAt } = useUserInit(true, (payload) => payload.profile);

  // `dataUpdatedAt` tells of an arrival with unchanged content, which settles what is pending.
  useEffect(() => {
    if (profile && profile.email === email) account.reconcile(profile);
  }, [account, email, profile, dataUpdatedAt]);

  return null;
}
