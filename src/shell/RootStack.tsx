import { Stack } from 'expo-router';
import { useTheme } from '@/theme/ThemeProvider';
import { RouteWindow } from '@/ui/overlay/AppWindow';
import { PortalHost } from '@/ui/overlay/Portal';
import { SCREEN_PUSH_ANIMATION } from '@/ui/sheet/motion';
import { ScreenSurface } from './ScreenSurface';

const MODAL_SHEET = { presentation: 'modal', gestureEnabled: true } as const;

/** Routes that aren't named here are pushed with the defaults. */
export function RootStack() {
  const { colors } = useTheme();
  return (
    <Stack
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: colors.background },
        animation: SCREEN_PUSH_ANIMATION,
      }}
      screenLayout={({ options, children }) => {
        const screen = <ScreenSurface>{children}</ScreenSurface>;
        // Phones draw such a screen in a window above the root's portal host.
        if (options.presentation !== 'modal') return screen;
        return (
          <RouteWindow>
            <PortalHost>{screen}</PortalHost>
          </RouteWindow>
        );
      }}
    >
      <Stack.Screen name="(auth)" />
      <Stack.Screen name="(tabs)" />
      <Stack.Screen name="notifications" />
      <Stack.Screen name="notification-settings" />
      <Stack.Screen name="recipe/[id]" options={MODAL_SHEET} />
      <Stack.Screen name="recipe/edit/[id]" options={MODAL_SHEET} />
      <Stack.Screen name="discover-contexts" options={MODAL_SHEET} />
      <Stack.Screen name="context/[id]" options={MODAL_SHEET} />
      <Stack.Screen name="context/[id]/brand-kit" options={{ presentation: 'card', gestureEnabled: true }} />
      <Stack.Screen name="artifact/[token]" options={MODAL_SHEET} />
    </Stack>
  );
}
