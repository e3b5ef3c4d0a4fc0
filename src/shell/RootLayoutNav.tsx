/*
 * Holds back the app's screens until the fonts and the session state are known, while the animated
 * splash screen waits for the theme as well. Both conditions are derived on each render from the
 * same loading flags. The first mounts the stack with its banners and gates and is passed to the
 * two launch hooks, and the second feeds the startup report and the splash.
 */
import { useEffect, useState } from 'react';
import { finishCancellingRuns } from '@/plans/data/run/leftCancels';
import { nativeSplash } from '@/services/device/screen/nativeSplash';
import { startTiming } from '@/services/device/system/performanceReporter';
import { useAuth } from '@/services/session/AuthProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { AppStatusBar } from '@/ui/AppStatusBar';
import { lazyPart } from '@/ui/lazyPart';
import { useAppFontsReady } from './AppFontsProvider';
import { OfflineBanner } from './banners/OfflineBanner';
import { ServiceHealthBanner } from './banners/ServiceHealthBanner';
import { useInitialDeepLink } from './launch/useInitialDeepLink';
import { useUnfinishedSetup } from './launch/useUnfinishedSetup';
import { RootStack } from './RootStack';
import { SigningOut } from './SigningOut';
import { AnimatedSplashScreen } from './splash/AnimatedSplashScreen';
import { AppVersionGate } from './version/AppVersionGate';

/** Loaded separately, because nothing needs it before the user has signed in. */
const ReturnToForm = lazyPart(() => import('./ReturnToForm'), 'ReturnToForm');

export function RootLayoutNav() {
  const { colorMode, isLoading: themeLoading } = useTheme();
  const { isLoading: authLoading, isAuthenticated } = useAuth();
  const [hasBeenSignedIn, setSignedIn] = useState(isAuthenticated);
  // Setting state during render makes React render again before it goes on to the children. The
  // flag is never set back, so a sign-out alone doesn't unmount `ReturnToForm`.
  if (isAuthenticated && !hasBeenSignedIn) setSignedIn(true);
  const fontsReady = useAppFontsReady();
  // The initializer starts the timing on the first render, and later renders keep the same
  // reporter.
  const [reportProvidersReady] = useState(() => startTiming('startup.providers'));
  const [reportVisible] = useState(() => startTiming('startup.visible'));

  // The theme isn't awaited here, so screens can mount beneath the splash while it still loads.
  const canShowScreens = fontsReady && !authLoading;
  const providersReady = !themeLoading && !authLoading;
  useUnfinishedSetup(canShowScreens);
  useInitialDeepLink(canShowScreens);

  useEffect(() => {
    if (providersReady) reportProvidersReady('success');
  }, [providersReady, reportProvidersReady]);

  useEffect(() => {
    // The app may have ended before it could cancel a plan's run.
    if (isAuthenticated) void finishCancellingRuns();
  }, [isAuthenticated]);

  // The native splash goes once the fonts are ready. The animated one may still be waiting for the
  // session or the theme.
  useEffect(() => {
    if (fontsReady) nativeSplash.hide();
  }, [fontsReady]);

  return (
    <AnimatedSplashScreen isReady={fontsReady && providersReady} onReady={() => reportVisible('success')}>
      {canShowScreens && (
        <>
          <AppStatusBar style={colorMode === 'dark' ? 'light' : 'dark'} />
          <OfflineBanner />
          <ServiceHealthBanner />
          <AppVersionGate />
          <RootStack />
          <SigningOut />
          {hasBeenSignedIn && <ReturnToForm />}
        </>
      )}
    </AnimatedSplashScreen>
  );
}
