/*
 * Checks the limits of new passwords, whose minimum counts UTF-16 units and whose maximum counts
 * UTF-8 bytes: 😀 is two units but four bytes, so 19 make 76.
 */
import { checkPasswordPolicy } from './passwordPolicy';

test.each([
  ['seven characters', '1234567', 'too_short'],
  ['seven spaces', ' '.repeat(7), 'too_short'],
  ['eight spaces', ' '.repeat(8), 'blank'],
  ['eight characters', '12345678', null],
  ['four emoji, which count twice', '😀😀😀😀', null],
  ['72 bytes', 'é'.repeat(36), null],
  ['74 bytes', 'é'.repeat(37), 'too_long'],
  ['76 bytes of emoji', '😀'.repeat(19), 'too_long'],
])('a password of %s', (_, password, problem) => {
  expect(checkPasswordPolicy(password)).toBe(problem);
});
