import { resolveUiLocale } from '@/i18n/locales';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import type { UserProfile } from '@/services/user/profile';
import type { OnboardingFlow } from './flow';

/** Applies a language that the service has already saved to the interface and the cached profile. */
export function applyOnboardingLanguage(
  { setLocale }: OnboardingFlow,
  code: string,
  changedAt?: string | null,
) {
  const preferred_language = resolveUiLocale(code);
  setLocale(preferred_language);
  queryClient.setQueryData<UserProfile>(
    queryKeys.profile,
    (cached) => cached && { ...cached, preferred_language, updated_at: changedAt ?? cached.updated_at },
  );
  void queryClient.invalidateQueries({ queryKey: queryKeys.profile });
}
