import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { getCurrentSession } from '@/services/session/session';
import { createTaskQueue } from '@/services/taskQueue';
import { isRevealFor, type OnboardingReveal, parsePersistedOnboardingReveal } from './reveal';

/** The new workspace, until the user has opened it. */
const KEY = 'marrowtide:onboarding:reveal:v1';

/** Writes one after the other, so that a slow write can't restore what was removed. */
const inOrder = createTaskQueue();

export const removeStoredReveal = () => inOrder(() => keyValueStore.removeItem(KEY).catch(() => {}));

/** Removes the stored workspace if it is invalid, too old, or belongs to another user. */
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

export const storeReveal = (reveal: Omit<OnboardingReveal, 'version' | 'userId'>) =>
  inOrder(async () => {
    const userId = (await getCurrentSession().catch(() => null))?.user.id;
    if (!userId) return;
    const stored: OnboardingReveal = { version: 1, userId, ...reveal };
    await keyValueStore.setItem(KEY, JSON.stringify(stored)).catch(() => {});
  });
