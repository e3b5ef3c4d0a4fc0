/*
 * Hands the onboarding object to the components below its provider.
 */
import { createContext, use } from 'react';
import { useStore } from '@/services/createStore';
import type { Onboarding } from '../stores/onboarding';

export const OnboardingContext = createContext<Onboarding | null>(null);

export function useOnboarding() {
  const onboarding = use(OnboardingContext);
  // The context is null by default, so a missing provider fails here with a clear message.
  if (!onboarding) throw new Error('useOnboarding must be used within the onboarding screen');
  return onboarding;
}

export const useTexts = () => useStore(useOnboarding().state, ({ texts }) => texts);
