import { asText } from '@/services/parse';

export function greetingKey(hour: number) {
  if (hour < 5 || hour >= 21) return 'home.greeting.night';
  if (hour < 12) return 'home.greeting.morning';
  return hour < 17 ? 'home.greeting.afternoon' : 'home.greeting.evening';
}

type Account = { email?: string; user_metadata: Record<string, unknown> };
type ProfileQuery = { data?: { display_name: string | null } | null; isLoading: boolean };

/** Doesn't use the email address while the profile is loading, as the greeting would change on screen otherwise. */
export function greetingName(user: Account | null, profile: ProfileQuery) {
  if (!user) return undefined;
  const name = profile.data?.display_name?.trim() || asText(user.user_metadata.full_name)?.trim();
  if (name) return name.split(/\s+/)[0];
  return profile.data || !profile.isLoading ? user.email?.split('@')[0] : undefined;
}
