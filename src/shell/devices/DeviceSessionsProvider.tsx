import { type PropsWithChildren, useEffect } from 'react';
import { deviceSessionKey } from '@/services/deviceSessions/deviceSessionKey';
import { watchDeviceSession } from '@/services/deviceSessions/deviceSessions';
import { useAuth } from '@/services/session/AuthProvider';
import { lazyPart } from '@/ui/lazyPart';

const SignedInDevicesSheet = lazyPart(() => import('./SignedInDevicesSheet'), 'SignedInDevicesSheet');

/** While a user is signed in, asks the service to admit this device, and blocks the app if the service refuses. */
export function DeviceSessionsProvider({ children }: PropsWithChildren) {
  const { session } = useAuth();
  const key = deviceSessionKey(session);
  useEffect(() => (key ? watchDeviceSession() : undefined), [key]);
  return (
    <>
      {children}
      {key && <SignedInDevicesSheet />}
    </>
  );
}
