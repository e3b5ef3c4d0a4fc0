import { ServiceError } from './ServiceError';

const COMMON = ['password', 'password1', '12345678', 'qwerty123', 'iloveyou'];

const weaknesses = [
  { reason: 'length', applies: (password: string) => password.length < 8 },
  { reason: 'characters', applies: (password: string) => /^(\d*|\p{L}*)$/u.test(password) },
  { reason: 'pwned', applies: (password: string) => COMMON.includes(password.toLowerCase()) },
];

/** Refuses a password that is easily guessed, and says why. */
export function requireStrongPassword(password: string) {
  const reasons = weaknesses.filter(({ applies }) => applies(password)).map(({ reason }) => reason);
  if (reasons.length === 0) return;
  const message = 'Password is too weak';
  // The auth service nests the reasons, the app's own calls have them at the top.
  throw new ServiceError(422, 'weak_password', message, { reasons, weak_password: { message, reasons } });
}
