import { ServiceError } from './ServiceError';

const COMMON = ['password', 'password1', '12345678', 'qwerty123', 'iloveyou'];

const weaknesses = [
  { reason: 'length', applies: (password: string) => password.length < 8 },
  { reason: 'characters', applies: (password: string) => /^(\d*|\p{L}*)$/u.test(password) },
  { reason: 'pwned', applies: (password: string) => COMMON.includes(password.toLowerCase()) },
];

/** Throws if the password is easy to guess. */
export function requireStrongPassword(password: string) {
  const reasons = weaknesses.filter(({ applies }) => applies(password)).map(({ reason }) => reason);
  if (reasons.length === 0) return;
  const message = 'Password is too weak';
  // Supabase Auth has the reasons in a nested object, the app's own API at the top level.
  throw new ServiceError(422, 'weak_password', message, { reasons, weak_password: { message, reasons } });
}
