import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { getCurrentSession } from '@/services/session/session';
import { isRevealFor, type OnboardingReveal, parsePersistedOnboardingReveal } from './reveal';

const KEY = 'marrowtide:onboarding:reveal:v1';

export const removeStoredReveal = () => keyValueStore.removeItem(KEY).catch(() => {});

/** The user's own, unless it is too old. Any other is removed. */
export async function readStoredReveal() {
  const [text, session] = await Promise.all([
    keyValueStore.getItem(KEY).catch(() => null),
    getCurrentSession(),
  ]);
  const stored = parsePersistedOnboardingReveal(text);
  if (stored && isRevealFor(stored, session?.user.id, Date.now())) return stored;
  if (text !== null) void removeStoredReveal();
  return null;
}

export async function storeReveal(made: Omit<OnboardingReveal, 'version' | 'userId' | 'createdAt'>) {
  const userId = (await getCurrentSession())?.user.id;
  if (!userId) return;
  const stored: OnboardingReveal = { version: 1, userId, createdAt: Date.now(), ...made };
  await keyValueStore.setItem(KEY, JSON.stringify(stored)).catch(() => {});
}
