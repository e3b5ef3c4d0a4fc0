/*
 * Draws one of the two password inputs and binds it to the login store under its own name. Both
 * inputs read the same passwordVisible flag, so the switch inside the main field reveals or hides
 * the confirmation too. Typed text goes straight into the store, and no copy is kept here.
 */
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import type { Ref } from 'react';
import type { TextInputProps } from 'react-native';
import { useStore } from '@/services/createStore';
import { IconButton } from '@/ui/controls/IconButton';
import type { TextInputHandle } from '@/ui/controls/TextInput';
import type { Login } from '../stores/login';
import { isDisabled } from '../stores/loginState';
import { LoginField } from './LoginField';
import { nightColors } from './nightColors';
import { useLoginCopy } from './useLoginCopy';

type PasswordFieldProps = Pick<TextInputProps, 'enterKeyHint' | 'onSubmitEditing'> & {
  /**
   * The ref is an ordinary prop here: it travels on to LoginField with the rest of the input
   * props.
   */
  ref: Ref<TextInputHandle>;
  login: Login;
  name: 'password' | 'confirmPassword';
  /** Whether password managers should suggest a new password. */
  isNew: boolean;
};

const labels = {
  password: { label: 'a11y.password', placeholder: 'email.passwordPlaceholder' },
  confirmPassword: { label: 'a11y.confirmPassword', placeholder: 'email.confirmPlaceholder' },
} as const;

export function PasswordField({ login, name, isNew, ...input }: PasswordFieldProps) {
  const { text } = useLoginCopy();
  // The name is the state key for reading and for writing, so 'confirmPassword' can't touch the
  // main password.
  const value = useStore(login.state, (state) => state[name]);
  const isVisible = useStore(login.state, (state) => state.passwordVisible);
  const disabled = useStore(login.state, isDisabled);

  // The caller's props come first, so the ones below win over them. With submitBehavior "submit",
  // the enter key sends its event without taking the focus away, so the keyboard stays up until
  // the handler moves on.
  return (
    <LoginField
      {...input}
      label={text(labels[name].label)}
      placeholder={text(labels[name].placeholder)}
      value={value}
      onChangeText={(password) => login.update({ [name]: password })}
      readOnly={disabled}
      secureTextEntry={!isVisible}
      autoComplete={isNew ? 'new-password' : 'current-password'}
      submitBehavior="submit"
    >
      {name === 'password' && (
        <IconButton
          role="switch"
          icon={isVisible ? EyeOff : Eye}
          color={nightColors.quietInk}
          size={48}
          label={text('a11y.togglePassword')}
          selected={isVisible}
          disabled={disabled}
          onPress={() => login.update({ passwordVisible: !isVisible })}
        />
      )}
    </LoginField>
  );
}
