/*
 * Shows its routes in a headerless stack that fades between screens, with fixed dark colours
 * whatever the theme.
 */
import { Stack } from 'expo-router';
import { AppStatusBar } from '@/ui/AppStatusBar';

export function OnboardingLayout() {
  return (
    <>
      <AppStatusBar style="light" />
      <Stack
        screenOptions={{
          headerShown: false,
          statusBarStyle: 'light',
          contentStyle: { backgroundColor: '#0a0a0a' },
          animation: 'fade',
        }}
      />
    </>
  );
}
