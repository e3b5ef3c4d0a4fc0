import { Stack } from 'expo-router';
import { useTheme } from '@/theme/ThemeProvider';
import { SCREEN_PUSH_ANIMATION } from '@/ui/sheet/motion';
import { RouteSurface } from './RouteSurface';
import { SHEET_ROUTES } from './sheetRoutes';

/**
 * Routes that aren't listed here open with the defaults. On top of a sheet, the navigator shows them as sheets, too.
 */
export function RootStack() {
  const { colors } = useTheme();
  return (
    <Stack
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: colors.background },
        animation: SCREEN_PUSH_ANIMATION,
      }}
      screenLayout={({ navigation, route, children }) => (
        <RouteSurface routes={navigation.getState().routes} routeKey={route.key}>
          {children}
        </RouteSurface>
      )}
    >
      <Stack.Screen name="(auth)" />
      <Stack.Screen name="(tabs)" />
      <Stack.Screen name="notifications" />
      <Stack.Screen name="notification-settings" />
      {SHEET_ROUTES.map((name) => (
        <Stack.Screen key={name} name={name} options={{ presentation: 'modal', gestureEnabled: true }} />
      ))}
    </Stack>
  );
}
