/*
 * Nests the app's providers around its navigator and connects the navigation container to crash
 * reports and `screenMoves`. The nesting order matters, as a provider can use only the contexts
 * above it. Two error boundaries split the tree: the outer one catches failures of the providers
 * themselves, while the inner one sits below theme and localization to show its screen in the
 * user's language. After a failure inside the inner one, the session, queries and theme stay
 * mounted.
 */
import { useNavigationContainerRef } from 'expo-router';
import { useEffect, useLayoutEffect } from 'react';
import { LocalizationProvider } from '@/i18n/LocalizationProvider';
import { MeetingRecordingProvider } from '@/meetings/recording/components/MeetingRecordingProvider';
import { NotificationProvider } from '@/notifications/components/NotificationProvider';
import { unregisterStoredNotificationDevice } from '@/notifications/data/notificationDevice';
import { KeyboardWatch } from '@/services/device/input/KeyboardWatch';
import { crashReporter } from '@/services/device/system/crashReporter';
import { outdatedLoadFailures } from '@/services/lazyModule';
import { QueryProvider } from '@/services/QueryProvider';
import { setNavigationContainer } from '@/services/screenMoves';
import { AuthProvider } from '@/services/session/AuthProvider';
import { ThemeProvider } from '@/theme/ThemeProvider';
import { AppAlertHost } from '@/ui/dialog/AppAlertHost';
import { offerNewVersion } from '@/ui/newVersion';
import { PortalHost } from '@/ui/overlay/Portal';
import { AppFontsProvider } from './AppFontsProvider';
import { DeviceSessionsProvider } from './devices/DeviceSessionsProvider';
import { ErrorBoundary, LocalizedErrorBoundary } from './ErrorBoundary';
import { GestureRoot } from './GestureRoot';
import { KeepAddressAfterCrash } from './KeepAddressAfterCrash';
import { ReturnToCallBar } from './ReturnToCallBar';
import { RootLayoutNav } from './RootLayoutNav';
import { OtaUpdatesGate } from './updates/OtaUpdatesGate';

function RootLayout() {
  const navigation = useNavigationContainerRef();
  useEffect(() => crashReporter.trackNavigation(navigation), [navigation]);
  // Layout effects run before all ordinary effects of the same commit, so the container is already
  // set when the effects of the screens first run.
  useLayoutEffect(() => setNavigationContainer(navigation), [navigation]);
  // The value that `on` returns becomes the effect's cleanup, so this must stay an expression
  // without braces.
  useEffect(() => outdatedLoadFailures.on(offerNewVersion), []);

  // `KeepAddressAfterCrash` stands outside both boundaries because it has to stay mounted, with
  // the last address in its ref, while a recovery screen replaces everything below. The root's own
  // background colour is fixed, since the theme is provided only further down.
  return (
    <GestureRoot style={{ flex: 1, backgroundColor: '#0C0A09' }}>
      <KeepAddressAfterCrash />
      <ErrorBoundary>
        <AppFontsProvider>
          <QueryProvider>
            <AuthProvider beforeSignOut={unregisterStoredNotificationDevice}>
              <ThemeProvider>
                <DeviceSessionsProvider>
                  <LocalizationProvider>
                    <LocalizedErrorBoundary>
                      <KeyboardWatch>
                        <NotificationProvider>
                          <MeetingRecordingProvider>
                            <PortalHost>
                              <OtaUpdatesGate />
                              <RootLayoutNav />
                              <ReturnToCallBar />
                            </PortalHost>
                            {/*
                             * Outside `PortalHost`, which disables everything inside it while one of its sheets is
                             * open.
                             */}
                            <AppAlertHost />
                          </MeetingRecordingProvider>
                        </NotificationProvider>
                      </KeyboardWatch>
                    </LocalizedErrorBoundary>
                  </LocalizationProvider>
                </DeviceSessionsProvider>
              </ThemeProvider>
            </AuthProvider>
          </QueryProvider>
        </AppFontsProvider>
      </ErrorBoundary>
    </GestureRoot>
  );
}

/**
 * Only the wrapped component is exported, so the layout can't be mounted without the crash
 * reporter around it.
 */
export default crashReporter.wrap(RootLayout);
