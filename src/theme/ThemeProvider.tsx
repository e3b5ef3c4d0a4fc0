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
  /** The user's choice, where "system" follows the device. */
  colorModePreference: ColorModePreference;
  colors: ThemeColors;
  fontStyle: FontStyle;
  fontSize: FontSize;
  fontFamily: FontFamilySet;
  /** The factor for text sizes, from the font size that the user has chosen. */
  fontScale: number;
  /** The device's own text scale, which the system applies by itself. */
  systemFontScale: number;
  setTheme: (name: ThemeName) => Promise<void>;
  setColorMode: (mode: ColorModePreference) => Promise<void>;
  setFontStyle: (style: FontStyle) => Promise<void>;
  setFontSize: (size: FontSize) => Promise<void>;
  /** True until this account's choices have been read from the device. */
  isLoading: boolean;
};

const ThemeContext = createContext<ThemeState | null>(null);

export function useTheme(): ThemeState {
  const theme = useContext(ThemeContext);
  if (!theme) throw new Error('useTheme must be used within a ThemeProvider');
  return theme;
}

/** Returns the theme's colours, or the default ones above the provider, where the app is always dark. */
export const useColorsAnywhere = () =>
  useContext(ThemeContext)?.colors ?? getThemeColors(DEFAULT_THEME, 'dark');

/** Provides the signed-in account's appearance. The children stay mounted when the account changes. */
export function ThemeProvider({ children }: PropsWithChildren) {
  const { user } = useAuth();
  const userId = user?.id ?? null;

  const [account, setAccount] = useState(() => createAccountAppearance(userId));
  if (account.userId !== userId) setAccount(createAccountAppearance(userId));
  // A layout effect, because browsers read the stored choices at once, and would otherwise paint the default appearance
  // first.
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

function ProfileAppearance({ account, email }: { account: AccountAppearance; email: string | undefined }) {
  const { data: profile, dataUpdatedAt } = useUserInit(true, (payload) => payload.profile);

  // `dataUpdatedAt` also changes when a profile arrives with the same content, which confirms pending choices.
  useEffect(() => {
    if (profile && profile.email === email) account.reconcile(profile);
  }, [account, email, profile, dataUpdatedAt]);

  return null;
}
