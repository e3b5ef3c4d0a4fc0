/*
 * Lists the ways to sign in and sends each press to the store or to the browser sign-in. The
 * provider buttons start signing in at once. The email button and the SSO link only change the
 * store's form: for email, SignInCard then replaces this whole section, while the SSO form opens
 * inside it.
 */
import Mail from 'lucide-react-native/icons/mail';
import { StyleSheet, View } from 'react-native';
import { useStore } from '@/services/createStore';
import { startOAuthSignIn } from '../stores/browserSignIn';
import type { Login } from '../stores/login';
import { isDisabled, openEmailForm, openSso } from '../stores/loginState';
import { LoginButton } from './LoginButton';
import { nightColors } from './nightColors';
import { GoogleLogo, MicrosoftLogo } from './ProviderLogos';
import { SsoForm } from './SsoForm';
import { TextLink } from './TextLink';
import { useLoginCopy } from './useLoginCopy';

/**
 * The id is both what startOAuthSignIn receives and what activeMethod is compared with, so
 * Microsoft has to stay 'azure' in both places. The name is put into the accessibility texts as it
 * is, without translation.
 */
const providers = [
  { id: 'google', name: 'Google', label: 'oauth.google', icon: <GoogleLogo /> },
  { id: 'azure', name: 'Microsoft', label: 'oauth.microsoft', icon: <MicrosoftLogo /> },
] as const;

/** Lets the user choose how to sign in. */
export function ProviderSection({ login }: { login: Login }) {
  const { text } = useLoginCopy();
  const disabled = useStore(login.state, isDisabled);
  const activeMethod = useStore(login.state, (state) => state.activeMethod);
  // An open SSO form takes the place of the email button and the SSO link. The provider buttons
  // above it stay.
  const isSsoOpen = useStore(login.state, ({ form }) => form.kind === 'sso');

  // Only the button whose id equals activeMethod is busy. With 'google' active, the first button
  // gets the busy label and the second keeps its usual one.
  return (
    <View style={styles.section}>
      {providers.map(({ id, name, label, icon }) => (
        <LoginButton
          key={id}
          look="raised"
          icon={icon}
          label={text(label)}
          accessibilityLabel={text('a11y.continueProvider', { provider: name })}
          busyLabel={text('a11y.signingIn', { provider: name })}
          busy={activeMethod === id}
          disabled={disabled}
          onPress={() => startOAuthSignIn(login, id)}
        />
      ))}
      {isSsoOpen ? (
        <SsoForm login={login} />
      ) : (
        <>
          <LoginButton
            look="raised"
            icon={<Mail size={20} color={nightColors.ink} />}
            label={text('email.prompt')}
            accessibilityLabel={text('a11y.continueEmail')}
            disabled={disabled}
            onPress={() => login.update(openEmailForm('signin'))}
          />
          <TextLink
            underlined
            label={text('sso.prompt')}
            accessibilityLabel={text('a11y.sso')}
            disabled={disabled}
            onPress={() => login.update(openSso)}
          />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: 12 } });
