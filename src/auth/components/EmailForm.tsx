/*
 * Renders the email form for signing in, creating an account or requesting a password reset.
 * `mode` decides which fields exist, what the button says and where the keyboard's enter key
 * leads. The entered values and progress live in the shared `login` object, so the form only reads
 * that state and sends updates to it. Submitting goes through submitEmailForm, and the links below
 * switch the mode or close the form.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from '@/services/createStore';
import { Text } from '@/ui/controls/Text';
import type { TextInputHandle } from '@/ui/controls/TextInput';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { submitEmailForm } from '../stores/emailSignIn';
import type { Login } from '../stores/login';
import { closeEmailForm, type EmailMode, isDisabled, openEmailForm } from '../stores/loginState';
import { LoginButton } from './LoginButton';
import { LoginField } from './LoginField';
import { nightColors } from './nightColors';
import { PasswordField } from './PasswordField';
import { TextLink } from './TextLink';
import { useLoginCopy } from './useLoginCopy';

/**
 * Indexed by `mode`, so a new EmailMode without an entry here is a type error. `as const` keeps
 * the values as exact copy keys.
 */
const submitLabels = {
  signin: 'email.signIn',
  signup: 'email.createAccount',
  forgot: 'email.sendReset',
} as const;

/**
 * Enter moves from field to field and submits at the last one. In signup that is email, password,
 * confirmation; in signin email, password; in forgot the email alone. The `enterKeyHint` of each
 * field has to agree with this path.
 */
export function EmailForm({ login, mode }: { login: Login; mode: EmailMode }) {
  const { text } = useLoginCopy();
  const reading = useReadingDirection();
  const disabled = useStore(login.state, isDisabled);
  // Narrower than `disabled`: the button shows progress only while email is the active method.
  const isBusy = useStore(login.state, ({ activeMethod }) => activeMethod === 'email');
  // The field is controlled, so what is typed goes out through login.update and comes back from
  // the store.
  const email = useStore(login.state, (state) => state.email);
  // Empty in forgot mode, where no password field is rendered, hence the optional call to `focus`.
  const password = useRef<TextInputHandle>(null);
  // Set only in signup, the one mode with a second password field.
  const confirmation = useRef<TextInputHandle>(null);
  // Shared by the button and the enter key, so both ways of submitting behave alike.
  const submit = () => submitEmailForm(login);

  return (
    <View role="form" style={styles.form}>
      <LoginField
        autoFocus
        label={text('a11y.email')}
        placeholder={text('email.emailPlaceholder')}
        value={email}
        onChangeText={(address) => login.update({ email: address })}
        readOnly={disabled}
        inputMode="email"
        autoComplete={mode === 'signup' ? 'email' : 'username'}
        enterKeyHint={mode === 'forgot' ? 'go' : 'next'}
        submitBehavior="submit"
        onSubmitEditing={mode === 'forgot' ? submit : () => password.current?.focus()}
      />
      {mode !== 'forgot' && (
        <PasswordField
          ref={password}
          login={login}
          name="password"
          isNew={mode === 'signup'}
          enterKeyHint={mode === 'signup' ? 'next' : 'go'}
          onSubmitEditing={mode === 'signup' ? () => confirmation.current?.focus() : submit}
        />
      )}
      {mode === 'signup' && (
        <>
          <Text size={13} lineHeight={18} color={nightColors.quietInk} align="start">
            {text('email.hint')}
          </Text>
          <PasswordField
            ref={confirmation}
            login={login}
            name="confirmPassword"
            isNew
            enterKeyHint="go"
            onSubmitEditing={submit}
          />
        </>
      )}
      <LoginButton
        look="primary"
        label={text(submitLabels[mode])}
        busy={isBusy}
        disabled={disabled}
        onPress={submit}
      />
      <View style={[styles.links, reading.row, mode === 'signin' && styles.spread]}>
        {mode === 'signin' && (
          <TextLink
            label={text('email.forgot')}
            disabled={disabled}
            onPress={() => login.update(openEmailForm('forgot'))}
          />
        )}
        <TextLink
          label={text(mode === 'signup' ? 'email.toSignin' : 'email.toSignup')}
          disabled={disabled}
          onPress={() => login.update(openEmailForm(mode === 'signup' ? 'signin' : 'signup'))}
        />
      </View>
      <TextLink
        prefix="‹ "
        label={text('email.allOptions')}
        disabled={disabled}
        onPress={() => login.update(closeEmailForm)}
      />
    </View>
  );
}

/**
 * `spread` comes after `links` in the style array and overrides its centring. It is used for
 * signin, where two links share the row instead of one.
 */
const styles = StyleSheet.create({
  form: { gap: 12 },
  links: { flexWrap: 'wrap', justifyContent: 'center', columnGap: 16 },
  spread: { justifyContent: 'space-between' },
});
