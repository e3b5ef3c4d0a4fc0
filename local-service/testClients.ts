import { createClient } from '@supabase/supabase-js';

export type TestUser = { id: string; email: string; password: string; region: string };

/** Helpers for tests that use the local service: they create users, call the API, and use the real Supabase client. */
export function testClients(origin = process.env.EXPO_PUBLIC_WEB_ORIGIN) {
  const call = async (method: string, path: string, body?: object, headers: Record<string, string> = {}) => {
    const response = await fetch(origin + path, {
      method,
      headers: { ...(body && { 'content-type': 'application/json' }), ...headers },
      body: body && JSON.stringify(body),
    });
    const text = await response.text();
    const isJson = response.headers.get('content-type')?.includes('json');
    return {
      status: response.status,
      headers: response.headers,
      text,
      body: isJson ? JSON.parse(text) : null,
    };
  };

  const client = (region = 'sg') =>
    createClient(`${origin}/backend/${region}`, 'local-service', {
      auth: { autoRefreshToken: false, storageKey: `test-${Math.random()}` },
    });

  return {
    call,
    client,
    createUser: async (options: object = {}): Promise<TestUser> =>
      (await call('POST', '/local/users', options)).body,
    /** Signs in. The returned `headers` are for calls of the app's API. */
    async signIn({ email, password, region }: TestUser) {
      const supabase = client(region);
      const { data, error } = await supabase.auth.signInWithPassword({ email, password });
      if (error) throw error;
      return {
        supabase,
        session: data.session,
        headers: { authorization: `Bearer ${data.session.access_token}` },
      };
    },
  };
}
