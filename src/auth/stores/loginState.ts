import { type Wording, wording } from '../login.copy';

export type SignInMethod = 'google' | 'azure' | 'email' | 'sso';
export type EmailMode = 'signin' | 'signup' | 'forgot';

/** An email that the user has to open. */
export type EmailNotice = {
  kind: 'reset' | 'confirm';
  email: string;
  /** False if no email was sent now: the service only said that the address isn't confirmed. */
  sent: boolean;
};

/** What the sign-in card shows. */
export type LoginForm =
  { kind: 'providers' } | { kind: 'sso' } | { kind: 'email'; mode: EmailMode; notice: EmailNotice | null };

export type LoginState = {
  /** 1 is the welcome page, 2 the sign-in card. */
  loginStep: 1 | 2;
  activeMethod: SignInMethod | null;
  /** True while the app handles a redirect or looks for a signed-in user's next screen. */
  isRouting: boolean;
  /** False until the app knows whether the redirect of a sign-in has started it. */
  initialLinkChecked: boolean;
  statusLine: Wording | null;
  errorLine: Wording | null;
  form: LoginForm;
  ssoEmail: string;
  email: string;
  password: string;
  confirmPassword: string;
  passwordVisible: boolean;
  /** When another email can be requested. */
  resendAt: number;
};

export const initialLoginState: LoginState = {
  loginStep: 1,
  activeMethod: null,
  isRouting: false,
  initialLinkChecked: false,
  statusLine: wording('status.initial'),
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

/** This and the values below are state changes for `login.update`. */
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
  statusLine: wording('status.initial'),
};

export const openSso: Partial<LoginState> = {
  form: { kind: 'sso' },
  errorLine: null,
  statusLine: wording('status.ssoPrompt'),
};

export const closeSso: Partial<LoginState> = {
  form: { kind: 'providers' },
  ssoEmail: '',
  errorLine: null,
  statusLine: wording('status.initial'),
};

export const dismissError = ({ form }: LoginState): Partial<LoginState> => ({
  errorLine: null,
  statusLine: form.kind === 'email' ? null : wording('status.initial'),
});

export const leaveForm = (state: LoginState): Partial<LoginState> => {
  if (state.activeMethod) return {};
  if (state.form.kind === 'email') return closeEmailForm;
  return state.form.kind === 'sso' ? closeSso : { loginStep: 1 };
};
