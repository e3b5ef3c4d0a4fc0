/*
 * Picks the name, initial and picture for a user, preferring the profile to the account's metadata
 * and ending with the email.
 */
import { asText } from '@/services/parse';

type Account = { email?: string; user_metadata: Record<string, unknown> };
type Profile = { display_name: string | null; avatar_url: string | null };

/**
 * Spreading splits by code point, so "🐙 Kraken" gives the whole emoji and not half of it. An empty
 * text gives "U".
 */
const initialOf = (text: string) => ([...text][0] ?? 'U').toUpperCase();

/** Returns the name and the picture that the drawer shows for the user. */
export function accountIdentity(
  user: Account | null,
  profile: Profile | null | undefined,
  signedOutName: string,
) {
  if (!user) return { displayName: signedOutName, initial: initialOf(signedOutName), avatarUrl: null };
  const { email = '', user_metadata: metadata } = user;
  // `||` also skips an empty display name, which `??` would keep.
  const name = profile?.display_name || asText(metadata.full_name);
  return {
    displayName: name || (email.split('@')[0] ?? ''),
    initial: initialOf(name || email),
    avatarUrl: profile?.avatar_url || asText(metadata.avatar_url) || asText(metadata.picture),
  };
}
