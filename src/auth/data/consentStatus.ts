import { callApi } from '@/services/callApi';
import { makeSure } from '@/services/makeOnce';
import { isRecord } from '@/services/parse';
import { type ApiPath, apiPath, withRequestDeadline } from '@/services/requests';

const AI_CONSENT = 'ai_data_disclosure';
/** The version of the consent screen's text. When it changes, users are asked again at their next sign-in. */
const CURRENT_AI_CONSENT_VERSION = '1.0';

const DEADLINE_MS = 8000;

/**
 * Checks whether the user still needs the onboarding. If the request fails, `isKnown` is false, and the user gets no
 * onboarding for now.
 */
export async function checkOnboardingStatus(accessToken: string) {
  const status = await readStatus(apiPath`user/onboarding`, accessToken);
  const completed = status?.completed === true;
  const skipped = status?.skipped === true;
  return {
    isKnown: status !== null,
    completed,
    skipped,
    needsOnboarding: status?.onboarding_enabled === true && !completed && !skipped,
  };
}

/** Checks whether the user still has to agree to what is sent to the AI. If the request fails, they aren't asked. */
export async function checkAIConsentStatus(accessToken: string) {
  const status = await readStatus(apiPath`user/consent`, accessToken);
  const consents = status?.consents ?? [];
  const isKnown = status !== null && Array.isArray(consents);
  return {
    isKnown,
    needsConsent: isKnown && status.ai_consent_required !== false && !consents.some(isCurrentAIConsent),
  };
}

const isCurrentAIConsent = (consent: unknown) =>
  isRecord(consent) &&
  consent.consent_type === AI_CONSENT &&
  consent.accepted === true &&
  consent.policy_version === CURRENT_AI_CONSENT_VERSION &&
  !consent.withdrawn_at;

const readStatus = (path: ApiPath, accessToken: string) =>
  withRequestDeadline(
    (signal) =>
      makeSure(() =>
        callApi(path, { accessToken, signal, parse: (status) => (isRecord(status) ? status : null) }),
      ),
    DEADLINE_MS,
  ).catch((error) => {
    console.warn(`[Auth] The user may go on, although ${path} can't be read:`, error);
    return null;
  });

export async function recordAIConsent() {
  await makeSure(() =>
    callApi(apiPath`user/consent`, {
      body: { consent_type: AI_CONSENT, accepted: true, policy_version: CURRENT_AI_CONSENT_VERSION },
      deadlineMs: 15_000,
    }),
  );
}
