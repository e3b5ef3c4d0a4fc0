/*
 * Shows the sign-in steps, or a spinner while a session is being loaded, created or left behind.
 * The login object holds the state; the screen subscribes to parts of it and, once there is an
 * access token and no sign-in is running, asks it to open the next screen.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useOtaBusyPublisher } from '@/services/busyStore';
import { useStore } from '@/services/createStore';
import { useAuth } from '@/services/session/AuthProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { LoginSteps } from '../components/LoginSteps';
import { nightColors } from '../components/nightColors';
import { createLogin } from '../stores/login';
import { isDisabled } from '../stores/loginState';

export function LoginScreen() {
  const { session, isLoading } = useAuth();
  const { colors } = useTheme();
  // `createLogin` is passed, not called, so React runs it once and the forms survive each render.
  const [login] = useState(createLogin);
  // A sign-in that is still running opens the next screen itself.
  const canLeave = !useStore(login.state, isDisabled) && !isLoading;
  const mayBeSigningIn = useStore(login.state, (state) => state.isRouting || !state.initialLinkChecked);
  const hasError = useStore(login.state, (state) => state.errorLine !== null);
  const accessToken = session?.access_token;
  // The forms are only in memory, and an update would restart the app while the user looks up a password or a mail.
  const composing = useStore(
    login.state,
    ({ form, activeMethod }) => form.kind !== 'providers' || !!activeMethod,
  );
  useOtaBusyPublisher('login', { composing });

  // `show` returns the function that ends it, which React calls when the screen goes away.
  useEffect(() => login.show(), [login]);

  useEffect(() => {
    if (accessToken && canLeave) void login.routeAfterSession(accessToken);
  }, [accessToken, canLeave, login]);

  // An error wins over the spinner, so it stays readable even if a session exists.
  const showsSpinner = mayBeSigningIn || isLoading || accessToken !== undefined;
  return (
    <View style={styles.screen}>
      {showsSpinner && !hasError ? (
        <View style={styles.waiting}>
          <ActivityIndicator color={colors.primary} size="large" />
        </View>
      ) : (
        <LoginSteps login={login} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: nightColors.background },
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
