/*
 * Replays a lost session as a series of renders: signed in, signed out in place, on the login
 * screen, signed in there, and finally at home. The router is mocked, so its `push` calls are the
 * result.
 */
import { render } from '@testing-library/react-native';
import { router, usePathname, useSegments } from 'expo-router';
import { AuthContext, type AuthState } from '@/services/session/AuthContext';
import { reportUnsentWork } from '@/services/unsentWork';
import { ReturnToForm } from './ReturnToForm';

jest.mock('expo-router', () => ({
  router: { push: jest.fn() },
  useSegments: jest.fn(),
  usePathname: jest.fn(),
}));

/**
 * Both router hooks get matching values: `['(auth)', 'login']` gives the path `/login`. Without an
 * `id`, nobody is signed in.
 */
function at(segments: string[], id?: string) {
  jest.mocked(useSegments).mockReturnValue(segments as never);
  jest.mocked(usePathname).mockReturnValue(`/${segments.at(-1)}`);
  return (
    <AuthContext value={{ user: id ? { id } : null } as AuthState}>
      <ReturnToForm />
    </AuthContext>
  );
}

test.each([
  ['a form: the next sign-in returns to it', ['projects'], [['/projects']]],
  ['the first steps: the sign-in leads there by itself', ['(auth)', 'onboarding'], []],
])('a session that ends on %s', (_, place, pushes) => {
  jest.mocked(router.push).mockClear();
  // Must come before the session ends, because that is when `ReturnToForm` looks for unsent forms.
  reportUnsentWork('form', [{ kind: 'form', owner: 'asha', state: 'inMemory' }]);
  const { rerender } = render(at(place, 'asha'));
  rerender(at(place));
  rerender(at(['(auth)', 'login']));
  rerender(at(['(auth)', 'login'], 'asha'));
  rerender(at(['home'], 'asha'));
  expect(jest.mocked(router.push).mock.calls).toEqual(pushes);
});
