import { act, render } from '@testing-library/react-native';
import type { PropsWithChildren, ReactElement } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { LocalizationProvider } from '@/i18n/LocalizationProvider';
import { QueryProvider } from '@/services/QueryProvider';
import { queryClient } from '@/services/queryClient';
import { supabase } from '@/services/session/supabase';
import { ThemeProvider } from '@/theme/ThemeProvider';
import { PortalHost } from '@/ui/overlay/Portal';

const PHONE = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 47, right: 0, bottom: 34, left: 0 },
};

// Their timers would keep the test run from ending.
afterAll(() => {
  queryClient.clear();
  return supabase.auth.stopAutoRefresh();
});

/** For tests: draws the element with what every screen has around it. The test file stands in for `AuthProvider`. */
export async function renderUi(element: ReactElement) {
  const result = render(element, { wrapper: AppAround });
  // The user's look is read from the device.
  await act(async () => {});
  return result;
}

const AppAround = ({ children }: PropsWithChildren) => (
  <SafeAreaProvider initialMetrics={PHONE}>
    <QueryProvider>
      <ThemeProvider>
        <LocalizationProvider>
          <PortalHost>{children}</PortalHost>
        </LocalizationProvider>
      </ThemeProvider>
    </QueryProvider>
  </SafeAreaProvider>
);
