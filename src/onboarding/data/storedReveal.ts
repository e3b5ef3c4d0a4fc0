import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { getCurrentSession } from '@/services/session/session';
import { createTaskQueue } from '@/services/taskQueue';
import { isRevealFor, type OnboardingReveal, parsePersistedOnboardingReveal } from './reveal';

const KEY = 'marrowtide:onboarding:reveal:v1';

/** What is removed last mustn't come back with an earlier write. */
const inOrder = createTaskQueue();

export const removeStoredReveal = () => inOrder(() => keyValueStore.removeItem(KEY).catch(() => {}));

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

export const storeReveal = (made: Omit<OnboardingReveal, 'version' | 'userId'>) =>
  inOrder(async () => {
    const userId = (await getCurrentSession().catch(() => null))?.user.id;
    if (!userId) return;
    const stored: OnboardingReveal = { version: 1, userId, ...made };
    await keyValueStore.setItem(KEY, JSON.stringify(stored)).catch(() => {});
  });
