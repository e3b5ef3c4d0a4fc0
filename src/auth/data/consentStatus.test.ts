import { checkAIConsentStatus, checkOnboardingStatus } from './consentStatus';

const realFetch = globalThis.fetch;
beforeEach(() => jest.spyOn(console, 'warn').mockImplementation(() => {}));
afterEach(() => {
  globalThis.fetch = realFetch;
  jest.useRealTimers();
});
const respondWith = (respond: () => Promise<Response>) => {
  globalThis.fetch = jest.fn(respond);
};

test.each([
  [{ onboarding_enabled: true, completed: false, skipped: false }, true],
  [{ onboarding_enabled: true, completed: 'yes' }, true],
  [{ onboarding_enabled: true, completed: true }, false],
  [{ onboarding_enabled: true, skipped: true }, false],
  [{ completed: false, skipped: false }, false],
])('the onboarding status %j means: needed %s', async (status, needsOnboarding) => {
  respondWith(async () => Response.json(status));
  expect(await checkOnboardingStatus('token')).toMatchObject({ needsOnboarding });
});

test('after a lost response, the onboarding status is requested again', async () => {
  const respond = jest.fn(async () => Response.json({ onboarding_enabled: true }));
  respondWith(respond.mockRejectedValueOnce(new TypeError('Network request failed')));
  expect(await checkOnboardingStatus('token')).toMatchObject({ needsOnboarding: true });
});

const validConsent = {
  consent_type: 'ai_data_disclosure',
  accepted: true,
  policy_version: '1.0',
  withdrawn_at: null,
};

test.each([
  [{}, true],
  [{ consents: [validConsent] }, false],
  [{ consents: [{ ...validConsent, consent_type: 'marketing' }, validConsent] }, false],
  [{ consents: [{ ...validConsent, consent_type: 'marketing' }] }, true],
  [{ consents: [{ ...validConsent, accepted: false }] }, true],
  [{ consents: [{ ...validConsent, policy_version: 1 }] }, true],
  [{ consents: [{ ...validConsent, withdrawn_at: '2026-11-02T09:00:00Z' }] }, true],
  [{ consents: [], ai_consent_required: false }, false],
  [{ consents: 'none' }, false],
])('the consent status %j means: needed %s', async (status, needsConsent) => {
  respondWith(async () => Response.json(status));
  expect(await checkAIConsentStatus('token')).toMatchObject({ needsConsent });
});

const stalledBody = () => new Response(new ReadableStream());

test.each<[string, () => Promise<Response>]>([
  ['refuses', async () => Response.json({ onboarding_enabled: true }, { status: 401 })],
  ['answers nonsense', async () => new Response('<html>')],
  ['is out of reach', async () => Promise.reject(new TypeError('Network request failed'))],
  ['never answers', () => new Promise(() => {})],
  ['stops in the middle of its answer', async () => stalledBody()],
])('users can sign in although the service %s', async (_, respond) => {
  jest.useFakeTimers();
  respondWith(respond);
  const checks = Promise.all([checkOnboardingStatus('token'), checkAIConsentStatus('token')]);
  await jest.advanceTimersByTimeAsync(8000);
  expect(await checks).toMatchObject([{ needsOnboarding: false }, { needsConsent: false }]);
});
