import { type PropsWithChildren, useState } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { showsOneWindowAtATime as coversTheApp } from '@/services/device/screen/windowTurns';
import { RouteWindow } from '@/ui/overlay/AppWindow';
import { PortalHost } from '@/ui/overlay/Portal';
import { CallElsewhere } from './CallElsewhere';
import { ScreenSurface } from './ScreenSurface';
import { standsInWindow } from './sheetRoutes';

type Props = PropsWithChildren<{
  /** Those of the navigator, from below. */
  routes: Parameters<typeof standsInWindow>[0];
  routeKey: string;
}>;

/**
 * Around each route. In a window of its own, what the root provides lies beneath or has other measures. Only iOS
 * really draws one over the whole app.
 */
export function RouteSurface({ routes, routeKey, children }: Props) {
  const [hasWindow] = useState(() => standsInWindow(routes, routeKey));
  const screen = <ScreenSurface>{children}</ScreenSurface>;
  if (!hasWindow) return screen;
  return (
    <RouteWindow>
      {/* A sheet begins below the status bar on iOS. */}
      <SafeAreaProvider>
        <PortalHost>
          {screen}
          {coversTheApp && <CallElsewhere />}
        </PortalHost>
      </SafeAreaProvider>
    </RouteWindow>
  );
}
