import { Fragment, type PropsWithChildren, useState } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { showsOneWindowAtATime } from '@/services/device/screen/windowTurns';
import { RouteWindow } from '@/ui/overlay/AppWindow';
import { PortalHost } from '@/ui/overlay/Portal';
import { ReturnToCallBar } from './ReturnToCallBar';
import { ScreenSurface } from './ScreenSurface';
import { opensInModal } from './sheetRoutes';

/** On iOS, a sheet begins below the status bar. Elsewhere, it has the safe areas of the screens. */
const SheetArea = showsOneWindowAtATime ? SafeAreaProvider : Fragment;

type Props = PropsWithChildren<{
  /** The navigator's routes, from bottom to top. */
  routes: Parameters<typeof opensInModal>[0];
  routeKey: string;
}>;

/**
 * Wraps each route. A sheet opens in a modal, which needs its own portals, and on iOS (`showsOneWindowAtATime`) its own
 * safe areas and its own bar for a running call.
 */
export function RouteSurface({ routes, routeKey, children }: Props) {
  // A change would mount the screen anew.
  const [isInModal] = useState(() => opensInModal(routes, routeKey));
  const screen = <ScreenSurface>{children}</ScreenSurface>;
  if (!isInModal) return screen;
  return (
    <RouteWindow>
      <SheetArea>
        <PortalHost>
          {screen}
          {showsOneWindowAtATime && <ReturnToCallBar />}
        </PortalHost>
      </SheetArea>
    </RouteWindow>
  );
}
