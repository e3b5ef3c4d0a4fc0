/*
 * Loads the user's profile into the query cache and saves changes to it. A read combines the
 * service's answer with the signed-in account, which fills in a missing name or picture. A write
 * takes one of two routes, or both in turn; the answers are merged into the cached profile, which
 * is then marked as outdated and loaded again. A new voice is also copied into the cached start-up
 * data. Importing this module registers a listener for 'profile-updated'.
 */
import type { User } from '@supabase/supabase-js';
import { useMutation, useQuery } from '@tanstack/react-query';
import { use } from 'react';
import { currentIosUiText } from '@/i18n/uiText';
import { serviceTexts } from '@/services/serviceTexts.copy';
import { onAppEvent } from '../appEvents';
import { callApi } from '../callApi';
import { makeSure } from '../makeOnce';
import { asOneOf, asRecord, asText } from '../parse';
import { queryClient, retryAfterFailure } from '../queryClient';
import { queryKeys } from '../queryKeys';
import { apiPath } from '../requests';
import { AuthContext } from '../session/AuthContext';
import { getCurrentUser } from '../session/session';
import { supabase } from '../session/supabase';
import { signedInUserId } from '../session/userChange';
import type { UserInitPayload } from './userInitPayload';

export type UserProfile = ReturnType<typeof completeProfile>;

/**
 * A key that is left out stays unchanged. `updateProfile` sends each key except the language to
 * the user's row, so a key added here must be a column there.
 */
export type ProfileChanges = Partial<
  Pick<
    UserProfile,
    'preferred_language' | 'display_name' | 'avatar_url' | 'gemini_live_voice' | 'has_seen_voice_picker'
  >
>;

export function useProfile({ enabled = true } = {}) {
  // Screens remain for a moment after a sign-out.
  const isSignedOut = use(AuthContext)?.isAuthenticated === false;
  // Only a definite `false` stops the query. Without a context the comparison is with undefined,
  // and the query runs.
  return useQuery({
    queryKey: queryKeys.profile,
    queryFn: fetchProfile,
    enabled: enabled && !isSignedOut,
    refetchInterval: retryAfterFailure,
  });
}

export const useUpdateProfile = () => useMutation({ mutationFn: updateProfile });

async function fetchProfile(): Promise<UserProfile> {
  // Both start together, and the first failure rejects the whole load, whichever of the two it
  // comes from.
  const [user, profile] = await Promise.all([
    requireUser(),
    callApi(apiPath`user/profile`, { toError: () => new Error('Failed to load profile') }),
  ]);
  return completeProfile(profile, user);
}

async function requireUser(): Promise<User> {
  const user = await getCurrentUser();
  if (!user) throw new Error('Not authenticated');
  return user;
}

/**
 * The raw profile is spread first, so the checked fields replace its values. If the account's name
 * is 'Ada' and the profile has none, `display_name` is 'Ada' while `own.display_name` stays empty.
 * `updateProfile` passes a cached result in again, so this must also accept its own output.
 */
function completeProfile(profile: Record<string, unknown>, user: User) {
  const now = new Date().toISOString();
  const ownValues = { display_name: asText(profile.display_name), avatar_url: asText(profile.avatar_url) };
  return {
    ...profile,
    /** The profile's own values. If one is missing, the fields below use that of the account. */
    own: ownValues,
    id: user.id,
    email: asText(profile.email) ?? user.email ?? '',
    display_name: ownValues.display_name ?? asText(user.user_metadata.full_name),
    avatar_url: ownValues.avatar_url ?? asText(user.user_metadata.avatar_url),
    color_theme: asText(profile.color_theme) ?? 'ember',
    preferred_language: asText(profile.preferred_language) ?? 'en',
    font_style: asText(profile.font_style) ?? 'modern',
    font_size: asText(profile.font_size) ?? 'default',
    gemini_live_voice: asText(profile.gemini_live_voice),
    /** Null on older profiles. */
    has_seen_voice_picker: asOneOf([true, false], profile.has_seen_voice_picker),
    created_at: asText(profile.created_at) ?? now,
    updated_at: asText(profile.language_updated_at) ?? asText(profile.created_at) ?? now,
  };
}

/** Saves the language through the service, and the rest directly in the user's row. */
export async function updateProfile({ preferred_language, ...changes }: ProfileChanges) {
  const user = await requireUser();
  // The language goes first: if the service refuses it, the error ends the update before the row
  // is touched.
  const fromService = preferred_language === undefined ? {} : await saveLanguage(preferred_language);
  // Without this check, a change of language alone would still write a new `updated_at` to the
  // row.
  const row = Object.keys(changes).length ? await saveToOwnRow(user.id, changes) : {};
  const updated: Record<string, unknown> = { ...row, ...fromService };

  // The user may have changed during the requests, so a profile with another id is left alone, and
  // an empty cache stays empty.
  queryClient.setQueryData<UserProfile>(queryKeys.profile, (cached) =>
    // `own` takes out the values that come from the account, which aren't the profile's.
    cached?.id === user.id ? completeProfile({ ...cached, ...cached.own, ...updated }, user) : cached,
  );
  // Not awaited, so that the caller gets the result without waiting for the reload.
  queryClient.invalidateQueries({ queryKey: queryKeys.profile });
  // The start-up data has no user id to compare, so the signed-in user is checked instead.
  if (changes.gemini_live_voice && signedInUserId() === user.id)
    updateVoiceInUserInit(changes.gemini_live_voice);
  return updated;
}

/** The start-up data has its own copy, which the next call may use before it is loaded again. */
const updateVoiceInUserInit = (gemini_live_voice: string) =>
  queryClient.setQueryData<UserInitPayload>(
    queryKeys.userInit,
    (init) => init && { ...init, profile: { ...init.profile, gemini_live_voice } },
  );

async function saveLanguage(preferred_language: string) {
  const { profile } = await makeSure(() =>
    callApi(apiPath`user/profile`, {
      method: 'PATCH',
      body: { preferred_language },
      fallbackMessage: currentIosUiText(serviceTexts, 'Failed to update language'),
    }),
  );
  return asRecord(profile);
}

/**
 * Takes the id from the caller, so the row is that of the user found at the start. `single` makes
 * an update that matches no row an error.
 */
const saveToOwnRow = (userId: string, changes: Omit<ProfileChanges, 'preferred_language'>) =>
  makeSure(async () => {
    const { data, error } = await supabase
      .from('profiles')
      .update({ ...changes, updated_at: new Date().toISOString() })
      .eq('id', userId)
      .select()
      .single();
    // Supabase returns its errors; throwing makes the mutation fail.
    if (error) throw error;
    return asRecord(data);
  });

onAppEvent('profile-updated', () => queryClient.invalidateQueries({ queryKey: queryKeys.profile }));
