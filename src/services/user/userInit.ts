/** Loads the signed-in user's start-up data: profile, models, and the rules of their organisation. */

import { type UseQueryResult, useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { currentIosUiText } from '@/i18n/uiText';
import { serviceTexts } from '@/services/serviceTexts.copy';
import { showAlert } from '../alerts';
import { emitAppEvent, onAppEvent } from '../appEvents';
import { callApi } from '../callApi';
import { isRecord } from '../parse';
import { queryClient, retryAfterFailure } from '../queryClient';
import { queryKeys } from '../queryKeys';
import { apiPath, isRequestCancelled, withRequestDeadline } from '../requests';
import { getCurrentSession, signOut } from '../session/session';
import { parseUserInitPayload, type UserInitPayload } from './userInitPayload';

/**
 * Marks failures that another attempt with the same session can't mend. `useUserInit` recognises
 * them by this class, not by their message.
 */
class SignInRequiredError extends Error {}

const FAILED = 'Failed to fetch user init';

/**
 * The deadline of 20 seconds also covers reading the session, as it wraps the whole function.
 */
export const fetchUserInit = (signal?: AbortSignal): Promise<UserInitPayload> =>
  withRequestDeadline(requestUserInit, 20_000, signal);

async function requestUserInit(signal: AbortSignal): Promise<UserInitPayload> {
  // Read anew on each attempt, so a retry uses the session of that moment.
  const session = await getCurrentSession();
  if (!session?.access_token) throw new SignInRequiredError('Unauthorized');

  return callApi(apiPath`user/init`, {
    accessToken: session.access_token,
    // All platforms send this.
    headers: { 'x-marrowtide-client': 'ios' },
    signal,
    parse(body) {
      // Without this check, a malformed body could pass for a user without an organisation, for
      // whom each feature is allowed.
      if (!isRecord(body)) throw new Error(FAILED);
      return parseUserInitPayload(body);
    },
    // The usual errors emit app events, on which this data would be loaded again.
    toError({ status, code }) {
      // A 401 counts whatever its code is, but a 403 ends the session only with 'SSO_REQUIRED'.
      // Any other failure gets the general error, which may be retried.
      if (status === 401) return new SignInRequiredError('Unauthorized');
      if (status !== 403 || code !== 'SSO_REQUIRED') return new Error(FAILED);
      // Passes the token that was sent, not the current one, so that late refusals of one session
      // are recognised as the same.
      signOutForSso(session.access_token);
      return new SignInRequiredError('SSO required');
    },
  });
}

/** One session may cause several refusals, but only one alert. */
let lastEndedToken: string | undefined;

function signOutForSso(token: string) {
  if (token === lastEndedToken) return;
  // Set before the sign-out starts, so a second refusal returns above even while the first is
  // still being handled.
  lastEndedToken = token;
  signOut().catch((error: unknown) => {
    // Lets a later refusal of the same token try the sign-out again.
    lastEndedToken = undefined;
    console.warn('[useUserInit] signOut after SSO_REQUIRED failed:', error);
  });
  // A failed navigation is only logged, so that the alert below still appears.
  try {
    router.replace('/(auth)/login');
  } catch (error) {
    console.warn('[useUserInit] router.replace after SSO_REQUIRED failed:', error);
  }
  showAlert(
    currentIosUiText(serviceTexts, 'SSO required'),
    currentIosUiText(serviceTexts, 'Your organization requires SSO. Please sign in via SSO.'),
    undefined,
    // Waits until the user isn't typing.
    { isUnexpected: true },
  );
}

export function useUserInit(enabled?: boolean): UseQueryResult<UserInitPayload>;
export function useUserInit<Selected>(
  enabled: boolean,
  select: (payload: UserInitPayload) => Selected,
): UseQueryResult<Selected>;
export function useUserInit<Selected>(enabled = true, select?: (payload: UserInitPayload) => Selected) {
  return useQuery<UserInitPayload, Error, UserInitPayload | Selected>({
    queryKey: queryKeys.userInit,
    // Handing on the signal lets a cancelled query end its request too.
    queryFn: ({ signal }) => fetchUserInit(signal),
    staleTime: 60_000,
    refetchInterval: retryAfterFailure,
    // `failuresBefore` is 0 after the first failure, so 0 and 1 allow a retry and 2 doesn't: three
    // attempts at most.
    retry: (failuresBefore, error) =>
      failuresBefore < 2 && !(error instanceof SignInRequiredError) && !isRequestCancelled(error),
    enabled,
    select,
  });
}

/**
 * These names are compared with `policy_key` as it is sent, so they must match the service's
 * spelling.
 */
type EnterpriseFeature =
  | 'agent_mode'
  | 'image_generation'
  | 'meetings'
  | 'music_generation'
  | 'video_generation'
  | 'voice_mode'
  | 'web_search';

/** True unless the organisation's rules are known to forbid it. */
export const useEnterpriseFeatureAllowed = (feature: EnterpriseFeature) =>
  useUserInit(true, (payload) => isFeatureAllowed(payload, feature)).data ?? true;

/**
 * The first matching rule decides. With only a rule that turns 'meetings' off, 'meetings' gives
 * false and 'web_search', which has no rule, gives true.
 */
export const isFeatureAllowed = ({ enterprise }: UserInitPayload, feature: EnterpriseFeature) =>
  enterprise?.policies.find(
    ({ policy_type, policy_key }) => policy_type === 'feature_gate' && policy_key === feature,
  )?.policy_value.enabled ?? true;

/** Call this after a change of appearance, language or voice. */
export const emitProfileUpdated = () => emitAppEvent('profile-updated');

// Invalidating overrides the `staleTime` of a minute: a mounted screen reloads at once, others
// when they next use the data.
for (const event of ['profile-updated', 'enterprise-sso-required', 'enterprise-policy-changed'] as const) {
  onAppEvent(event, () => queryClient.invalidateQueries({ queryKey: queryKeys.userInit }));
}
