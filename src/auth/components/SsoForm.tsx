/*
 * Edits the SSO address in the login store and starts the sign-in from there. The button and the
 * keyboard's enter key share one submit function, which passes only the login, since the address
 * is already in its state. Cancelling applies closeSso, after which ProviderSection shows its
 * email button and SSO link again.
 */
import { StyleSheet, View } from 'react-native';
import { useStore } from '@/services/createStore';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { submitSsoSignIn } from '../stores/browserSignIn';
import type { Login } from '../stores/login';
import { closeSso, isDisabled } from '../stores/loginState';
import { LoginButton } from './LoginButton';
import { LoginField } from './LoginField';
import { useLoginCopy } from './useLoginCopy';

/** Asks for the user's work email address. Its domain identifies the organisation. */
export function SsoForm({ login }: { login: Login }) {
  const { text } = useLoginCopy();
  const reading = useReadingDirection();
  const disabled = useStore(login.state, isDisabled);
  // True for the SSO method alone, so a sign-in with Google doesn't put a spinner on this form.
  const isBusy = useStore(login.state, ({ activeMethod }) => activeMethod === 'sso');
  const ssoEmail = useStore(login.state, (state) => state.ssoEmail);
  const submit = () => submitSsoSignIn(login);

  // The continue button needs more than blanks: two spaces trim to nothing and leave it disabled.
  // The trimming is only for this check, and the store keeps the address as typed.
  return (
    <View role="form" style={styles.form}>
      <LoginField
        autoFocus
        label={text('a11y.ssoEmail')}
        placeholder={text('sso.emailPlaceholder')}
        value={ssoEmail}
        onChangeText={(address) => login.update({ ssoEmail: address })}
        readOnly={disabled}
        inputMode="email"
        autoComplete="email"
        enterKeyHint="go"
        onSubmitEditing={submit}
      />
      <View style={[styles.buttons, reading.row]}>
        <View style={styles.button}>
          <LoginButton
            look="quiet"
            label={text('action.cancel')}
            accessibilityLabel={text('a11y.cancelSso')}
            disabled={disabled}
            onPress={() => login.update(closeSso)}
          />
        </View>
        <View style={styles.button}>
          <LoginButton
            look="primary"
            label={text('action.continue')}
            accessibilityLabel={text('a11y.continueSso')}
            busyLabel={text('a11y.loadingSso')}
            busy={isBusy}
            disabled={disabled || !ssoEmail.trim()}
            onPress={submit}
          />
        </View>
      </View>
    </View>
  );
}

/**
 * Each button sits in a view with flex 1, so both get the same width whatever their labels. In a
 * row of 320 that is (320 - 12) / 2 = 154.
 */
const styles = StyleSheet.create({
  form: { gap: 12 },
  buttons: { gap: 12 },
  button: { flex: 1 },
});
