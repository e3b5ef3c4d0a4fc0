import { Stack } from 'expo-router';
import { AppStatusBar } from '@/ui/AppStatusBar';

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
      />
    </>
  );
}
