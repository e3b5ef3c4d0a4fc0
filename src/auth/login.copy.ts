/*
 * Supplies the English texts for the welcome page and the sign-in forms, and the functions that
 * hand them out by key. The type of the keys is derived from the table of texts, so a text is
 * added or renamed in one place and the compiler then finds the callers that no longer fit. A
 * component with a copy at hand asks it for a text directly. State that outlives a change of
 * language keeps a function instead, and that function is called with the current copy when the
 * text is shown.
 */
import { defineKeyedCopy } from '@/i18n/keyedCopy';

/**
 * Names in double braces are filled in from the values that the caller passes, so a renamed
 * placeholder must be renamed at its callers too: the compiler checks the key, but not the names
 * of the values. The five visible `legal` pieces are joined into one sentence, "By continuing, you
 * agree to our", a line break, then "Terms and Privacy Policy.", so their spaces and the `\n`
 * matter. `email.hint` and `email.error.weakPassword` both name a minimum of 8 characters and have
 * to change together. The screen tests find buttons and fields by these English texts, including
 * the curly apostrophes.
 */
const english = {
  'hero.title': 'Start with a thought.',
  'hero.tagline': 'See how far it goes.',
  'hero.subtitle': 'Chats, meetings and documents, with an AI that keeps up.',
  'hero.getStarted': 'Get started',
  'a11y.getStarted': 'Get started with Marrowtide',

  'auth.title': 'Welcome aboard',
  'auth.subtitle': 'Sign in or create an account.',
  'action.back': 'Back',
  'a11y.back': 'Back to the welcome page',
  'action.dismiss': 'Dismiss',
  'a11y.dismiss': 'Dismiss this message',
  'action.cancel': 'Cancel',
  'action.continue': 'Continue',

  'oauth.google': 'Continue with Google',
  'oauth.microsoft': 'Continue with Microsoft',
  'a11y.continueProvider': 'Continue with {{provider}}',
  'a11y.signingIn': 'Signing in with {{provider}}',

  'sso.prompt': 'Use your organization’s single sign-on',
  'a11y.sso': 'Use your organization’s single sign-on (SSO)',
  'sso.emailPlaceholder': 'Work email',
  'a11y.ssoEmail': 'Work email',
  'a11y.cancelSso': 'Cancel single sign-on',
  'a11y.continueSso': 'Continue with single sign-on',
  'a11y.loadingSso': 'Opening single sign-on',

  'email.prompt': 'Continue with email',
  'a11y.continueEmail': 'Continue with email',
  'email.title.signin': 'Sign in with email',
  'email.subtitle.signin': 'Good to have you back.',
  'email.title.signup': 'Create your account',
  'email.subtitle.signup': 'We’ll email you a link to confirm.',
  'email.title.forgot': 'Reset your password',
  'email.subtitle.forgot': 'We’ll email you a link for a new one.',
  'email.emailPlaceholder': 'Email',
  'a11y.email': 'Email',
  'email.passwordPlaceholder': 'Password',
  'a11y.password': 'Password',
  'a11y.togglePassword': 'Show password',
  'email.hint': 'At least 8 characters. A few words work well.',
  'email.confirmPlaceholder': 'Repeat the password',
  'a11y.confirmPassword': 'Repeat the password',
  'email.createAccount': 'Create account',
  'email.sendReset': 'Send link',
  'email.signIn': 'Sign in',
  'email.forgot': 'Forgot password?',
  'email.toSignin': 'I have an account',
  'email.toSignup': 'Sign up',
  'email.allOptions': 'All sign-in options',
  'email.sent': 'We’ve sent a link to {{email}}. It may take a minute to arrive.',
  'email.unconfirmed':
    'Open the link that we sent to {{email}} when you signed up. Can’t find it? We’ll send a new one.',
  'email.resend': 'Send again',
  'email.resendIn': 'Send again in {{seconds}} s',

  'legal.prefix': 'By continuing, you agree to our\n',
  'legal.terms': 'Terms',
  'a11y.terms': 'Read the Terms',
  'legal.between': ' and ',
  'legal.privacy': 'Privacy Policy',
  'a11y.privacy': 'Read the Privacy Policy',
  'legal.suffix': '.',

  'status.initial': 'Returning? Use the same way as before.',
  'status.openProvider': 'Opening {{provider}}…',
  'status.ssoPrompt': 'Enter your work email, and we’ll take you to your organization.',
  'status.ssoLookup': 'Looking up {{domain}}…',
  'status.openOrganization': 'Opening your organization’s sign-in…',
  'status.canceled': 'Sign-in was canceled.',
  'status.success': 'You’re signed in.',
  'status.authFailed': 'That didn’t work.',
  'status.confirmByMail': 'We’ve sent you an email. Open its link, then sign in again.',
  'status.callbackFailed': 'Sign-in wasn’t completed.',
  'status.sessionFailed': 'You aren’t signed in yet.',
  'status.couldNotSignIn': 'We couldn’t sign you in.',

  'error.callbackFallback': 'Sign-in wasn’t completed. Please try again.',
  'error.sessionCreation': 'We couldn’t finish signing you in. Please try again.',
  'error.unexpected': 'Something went wrong while signing you in. Please try again.',
  'error.signInFallback': 'We couldn’t open the sign-in page. Please try again.',
  'error.windowBlocked':
    'Your browser blocked the sign-in window. Allow pop-ups for this page, then try again.',
  'error.ssoEmailRequired': 'Enter your work email.',
  'error.invalidEmail': 'This email address doesn’t look complete.',
  'error.ssoNoProvider':
    'Single sign-on isn’t set up for {{domain}}. Ask your administrator, or sign in another way.',
  'error.redirectBlocked':
    'Your organization’s sign-in doesn’t know this app yet. Please tell your administrator.',
  'error.ssoNoRedirect': 'Your organization’s sign-in page didn’t answer. Please try again.',

  'email.error.emailRequired': 'Enter your email address.',
  'email.error.invalidEmail': 'This email address doesn’t look right.',
  'email.error.passwordRequired': 'Enter a password.',
  'email.error.passwordTooLong': 'This password is too long. Please choose a shorter one.',
  'email.error.passwordBlank': 'A password can’t consist of spaces alone.',
  'email.error.mismatch': 'The two passwords don’t match.',
  'email.error.weakPassword': 'Use at least 8 characters.',
  'email.error.weakPasswordPwned': 'This password has turned up in a data leak. Please choose another.',
  'email.error.weakPasswordCharacters': 'Mix letters with numbers or symbols.',
  'email.error.weakPasswordGeneric': 'This password is easy to guess. Please choose a stronger one.',
  'email.error.samePassword': 'This is your current password. Please choose a new one.',
  'email.error.passwordInvalid': 'This password can’t be used. Please choose another.',
  'email.error.invalidCredentials': 'The email address or the password isn’t right.',
  'email.error.notConfirmed': 'Confirm your email address first.',
  'email.error.alias': 'Please use {{email}}, without the part after the “+”.',
  'email.error.blockedDomain': 'Addresses from this email provider aren’t accepted. Please use another.',
  'email.error.userExists': 'This address already has an account. Please sign in instead.',
  'email.error.accountDisabled': 'This account has been turned off. Please contact support.',
  'email.error.emailRejected': 'Mail to this address comes back. Please check it, or use another.',
  'email.error.captcha': 'We couldn’t confirm that you’re human. Please try again.',
  'email.error.invalidRequest': 'Something in the form isn’t right. Please check it and try again.',
  'email.error.ssoRequired': 'Your organization signs in with single sign-on. Please use that instead.',
  'email.error.ssoCheckUnavailable':
    'We couldn’t check how your organization signs in. Please try again in a moment.',
  'email.error.socialAccount': 'This address signs in with {{provider}}. Please use that button instead.',
  'email.error.unavailable': 'Signing in by email isn’t available right now. Please choose another way.',
  'email.error.emailSendFailed': 'We couldn’t send the email. Please try again in a moment.',
  'email.error.rateLimited': 'That was a lot of attempts. Please wait a moment and try again.',
  'email.error.emailRateLimited':
    'We’ve just sent you several emails. Please wait a few minutes before asking for another.',
  'email.error.linkExpired': 'This link has expired. Please ask for a new one.',
  'email.error.network': 'We can’t reach Marrowtide. Check your connection and try again.',
  'email.error.server': 'Something went wrong on our side. Please try again.',
  'email.error.generic': 'Something went wrong. Please try again.',
};

/**
 * The union of the keys above, such as 'auth.title' | 'action.back'. This works because `english`
 * has no type annotation: declared as a `Record<string, string>`, it would turn this type into
 * plain `string`, and a misspelled key would compile.
 */
export type LoginTextKey = keyof typeof english;

/**
 * Called with a language, as in `getLoginCopy('en')`, this returns the copy whose `text(key,
 * values)` looks up one text. The type argument limits the keys to those of the English table.
 * `LoginCopy` is taken from the return type, so it follows any change in `defineKeyedCopy` without
 * being edited.
 */
export const getLoginCopy = defineKeyedCopy<LoginTextKey>('login', english);
export type LoginCopy = ReturnType<typeof getLoginCopy>;

/** A text that is chosen now, but translated only when it is shown. So it follows a change of the language. */
export type Wording = (copy: LoginCopy) => string;

export const wording =
  (key: LoginTextKey, values?: Record<string, string>): Wording =>
  (copy) =>
    copy.text(key, values);
