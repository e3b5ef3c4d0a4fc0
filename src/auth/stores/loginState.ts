import { say, type Wording } from '../login.copy';

export type SignInMethod = 'google' | 'azure' | 'email' | 'sso';
export type EmailMode = 'signin' | 'signup' | 'forgot';

/** A mail that somebody waits for. */
export type EmailNotice = {
  kind: 'reset' | 'confirm';
  email: string;
  /** False when the service only said that the address isn't confirmed. */
  sent: boolean;
};

/** What the sign-in card shows: the ways to sign in, with the single sign-on field or without, or the e-mail form. */
export type LoginForm =
  { kind: 'providers' } | { kind: 'sso' } | { kind: 'email'; mode: EmailMode; notice: EmailNotice | null };

export type LoginState = {
  /** The welcome page, then the sign-in card. */
  loginStep: 1 | 2;
  /** The sign-in in progress; there is never more than one. */
  activeMethod: SignInMethod | null;
  /** While a redirect is processed, and while it is decided where a signed-in user goes. */
  isRouting: boolean;
  initialLinkChecked: boolean;
  statusLine: Wording | null;
  errorLine: Wording | null;
  form: LoginForm;
  ssoEmail: string;
  email: string;
  password: string;
  confirmPassword: string;
  passwordVisible: boolean;
  /** From when on a mail may be sent again. */
  resendAt: number;
};

export const initialLoginState: LoginState = {
  loginStep: 1,
  activeMethod: null,
  isRouting: false,
  initialLinkChecked: false,
  statusLine: say('status.initial'),
  errorLine: null,
  form: { kind: 'providers' },
  ssoEmail: '',
  email: '',
  password: '',
  confirmPassword: '',
  passwordVisible: false,
  resendAt: 0,
};

export const isDisabled = ({ activeMethod, isRouting, initialLinkChecked }: LoginState) =>
  activeMethod !== null || isRouting || !initialLinkChecked;

export const emptyPasswords = { password: '', confirmPassword: '', passwordVisible: false };

/** The changes of the state that the card's controls make. */
export const openEmailForm = (mode: EmailMode): Partial<LoginState> => ({
  ...emptyPasswords,
  form: { kind: 'email', mode, notice: null },
  errorLine: null,
  statusLine: null,
});

export const closeEmailForm: Partial<LoginState> = {
  ...emptyPasswords,
  form: { kind: 'providers' },
  errorLine: null,
  statusLine: say('status.initial'),
};

export const openSso: Partial<LoginState> = {
  form: { kind: 'sso' },
  errorLine: null,
  statusLine: say('status.ssoPrompt'),
};

export const closeSso: Partial<LoginState> = {
  form: { kind: 'providers' },
  ssoEmail: '',
  errorLine: null,
  statusLine: say('status.initial'),
};

export const dismissError = ({ form }: LoginState): Partial<LoginState> => ({
  errorLine: null,
  statusLine: form.kind === 'email' ? null : say('status.initial'),
});

/** One step back, as a phone's back button takes it. */
export const leaveForm = (state: LoginState): Partial<LoginState> => {
  if (state.activeMethod) return {};
  if (state.form.kind === 'email') return closeEmailForm;
  return state.form.kind === 'sso' ? closeSso : { loginStep: 1 };
};
