import { createClient } from '@supabase/supabase-js';

export type TestUser = { id: string; email: string; password: string; region: string };

/** What tests of the service share: users of their own, and the platform's real client. */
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
    /** A client with the user signed in, and the session's token for calls of the app's API. */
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
