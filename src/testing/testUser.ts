import { notifyManager } from '@tanstack/react-query';
import { act } from '@testing-library/react-native';
import { queryClient } from '@/services/queryClient';
import { setCachedSession } from '@/services/session/session';
import { supabase } from '@/services/session/supabase';
import { noteSignedInUser } from '@/services/session/userChange';
import { settings } from '@/services/settings';

/** For tests: sends a request that prepares the local service, such as "/local/faults". */
export async function prepareService(path: string, body: object) {
  const response = await fetch(settings.webOrigin + path, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
  return response.json();
}

/** For tests: creates a new user, and signs them in on this device. */
export async function signInNewUser(options: object = {}): Promise<{ id: string; email: string }> {
  const user = await prepareService('/local/users', options);
  const { data, error } = await supabase.auth.signInWithPassword(user);
  if (error) throw error;
  setCachedSession(data.session);
  noteSignedInUser(user.id);
  return user;
}

/** For tests: makes queries retry at once, and React handle their new data as if a user had acted. */
export function prepareQueries() {
  const { queries, ...others } = queryClient.getDefaultOptions();
  queryClient.setDefaultOptions({ ...others, queries: { ...queries, retryDelay: 1 } });
  notifyManager.setNotifyFunction((notify) => act(() => notify()));
}
