/** Phones lack the browsers' `crypto`. Without it, the Supabase client would create its secrets with `Math.random`. */
if (typeof crypto === 'undefined') {
  const native: typeof import('expo-crypto') = require('expo-crypto');
  const digest = (name: string, data: BufferSource) =>
    native.digest(name as import('expo-crypto').CryptoDigestAlgorithm, data);
  Object.assign(globalThis, { crypto: { getRandomValues: native.getRandomValues, subtle: { digest } } });
}

export {};
