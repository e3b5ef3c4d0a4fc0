import { type PropsWithChildren, useState } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { showsOneWindowAtATime as coversTheApp } from '@/services/device/screen/windowTurns';
import { RouteWindow } from '@/ui/overlay/AppWindow';
import { PortalHost } from '@/ui/overlay/Portal';
import { CallElsewhere } from './CallElsewhere';
import { ScreenSurface } from './ScreenSurface';
import { opensInModal } from './sheetRoutes';

type Props = PropsWithChildren<{
  /** The navigator's routes, from bottom to top. */
  routes: Parameters<typeof opensInModal>[0];
  routeKey: string;
}>;

/**
 * Wraps each route. A sheet has a modal of its own, where the root's portals would be hidden below it and the root's
 * safe area would be wrong, so it gets its own ones. Only on iOS does it really cover the whole app.
 */
export function RouteSurface({ routes, routeKey, children }: Props) {
  const [isInModal] = useState(() => opensInModal(routes, routeKey));
  const screen = <ScreenSurface>{children}</ScreenSurface>;
  if (!isInModal) return screen;
  return (
    <RouteWindow>
      {/* On iOS, a sheet begins below the status bar. */}
      <SafeAreaProvider>
        <PortalHost>
          {screen}
          {coversTheApp && <CallElsewhere />}
        </PortalHost>
      </SafeAreaProvider>
    </RouteWindow>
  );
}
