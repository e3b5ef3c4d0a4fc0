import { router } from 'expo-router';
import { useState } from 'react';
import { getAIConsentCopy } from '@/auth/aiConsent.copy';
import { recordAIConsent } from '@/auth/data/consentStatus';
import { finishSetup } from '@/auth/stores/setup';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { useAuth } from '@/services/session/AuthProvider';

type Answer = 'accept' | 'decline';
/** The user's last answer, which is in progress or has failed. */
type Progress = { answer: Answer; outcome: 'pending' | 'failed' } | null;

export type AIConsent = ReturnType<typeof useAIConsent>;

/** Records that the user agrees, or signs out users who decline. */
export function useAIConsent() {
  const { signOut } = useAuth();
  const { text } = useAIConsentCopy();
  const [progress, setProgress] = useState<Progress>(null);

  const submit = (answer: Answer) => {
    const action = answer === 'accept' ? acceptAndContinue : signOut;
    setProgress({ answer, outcome: 'pending' });
    action().catch((error) => {
      console.warn(`[AIConsent] Couldn't ${answer}:`, error);
      setProgress({ answer, outcome: 'failed' });
    });
  };

  return {
    progress,
    clearError: () => setProgress(null),
    accept() {
      haptics.mediumImpact();
      submit('accept');
    },
    decline() {
      haptics.lightImpact();
      showAlert(text('decline.title'), text('decline.message'), [
        { text: text('decline.goBack'), style: 'cancel' },
        { text: text('decline.signOut'), style: 'destructive', onPress: () => submit('decline') },
      ]);
    },
  };
}

async function acceptAndContinue() {
  await recordAIConsent();
  await finishSetup();
  router.replace('/(tabs)');
}

export const useAIConsentCopy = () => useCopy(getAIConsentCopy);
