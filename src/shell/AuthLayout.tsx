/*
 * Puts the sign-in routes in a stack without headers, on a fixed near-black background with a
 * light status bar, and wraps each screen in `ScreenSurface`.
 */
import { Stack } from 'expo-router';
import { AppStatusBar } from '@/ui/AppStatusBar';
import { ScreenSurface } from './ScreenSurface';

/** The sign-in screens are dark in every theme. */
export function AuthLayout({ animation }: { animation?: 'fade' }) {
  return (
    <>
      <AppStatusBar style="light" />
      <Stack
        screenOptions={{
          headerShown: false,
          contentStyle: { backgroundColor: '#0a0a0a' },
          animation,
        }}
        screenLayout={({ children }) => <ScreenSurface>{children}</ScreenSurface>}
      />
    </>
  );
}
