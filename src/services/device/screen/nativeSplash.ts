import * as SplashScreen from 'expo-splash-screen';

/** The system's own splash, which covers the app until it can draw. A failure leaves it to the system. */
export const nativeSplash = {
  keepVisible: () => void SplashScreen.preventAutoHideAsync().catch(() => {}),
  hide: () => SplashScreen.hide(),
};
