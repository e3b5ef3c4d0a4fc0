import * as SplashScreen from 'expo-splash-screen';

/** The system's splash screen, which covers the app until it can draw. */
export const nativeSplash = {
  keepVisible: () => void SplashScreen.preventAutoHideAsync().catch(() => {}),
  hide: () => SplashScreen.hide(),
};
