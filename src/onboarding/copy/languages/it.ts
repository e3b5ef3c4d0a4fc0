/*
 * Holds the Italian texts of the onboarding flow, which `loadOnboardingCopy` fetches on demand and
 * `getOnboardingCopy` lays over the English ones.
 */
import type { OnboardingTranslation } from '../english';

/**
 * Only `flow` is translated, so the app cards and the speaker and microphone controls stay
 * English, as in 'Connect' and 'Mute speaker'. `setupBody` and `firstQuestion` have a second use:
 * `buildLocalizedTextOpener` sends them as the paragraphs after the greeting, so both must also
 * read well as a chat message.
 */
export default {
  flow: {
    chooseLanguageTitle: 'Scegli la tua lingua',
    chooseLanguageBody:
      'Marrowtide userà questa lingua per la configurazione, l’interfaccia, le risposte dell’IA e le tue prime ricette.',
    searchLanguage: 'Cerca una lingua',
    noLanguages: 'Nessuna lingua trovata',
    setupTitle: 'Come vuoi configurare tutto?',
    setupBody:
      'Fai due chiacchiere con Marrowtide. A voce o per iscritto, otterrai lo stesso spazio di lavoro personalizzato.',
    voice: 'Parla con Marrowtide',
    voiceBody: 'Una conversazione naturale di circa due minuti.',
    typing: 'Scrivi a Marrowtide',
    typingBody: 'La stessa conversazione, in chat.',
    continue: 'Continua',
    skip: 'Salta per ora',
    back: 'Indietro',
    startVoice: 'Avvia la conversazione vocale',
    startTyping: 'Inizia a scrivere',
    inputPlaceholder: 'Scrivi la tua risposta…',
    send: 'Invia',
    listening: 'In ascolto…',
    generatingTitle: 'Stiamo creando il tuo spazio di lavoro',
    generatingBody: 'Creiamo contesti e ricette personalizzati nella tua lingua.',
    readyTitle: 'Il tuo spazio di lavoro è pronto',
    readyBody: 'I tuoi primi contesti e le tue prime ricette sono stati creati nella tua lingua.',
    openWorkspace: 'Apri Marrowtide',
    errorTitle: 'Impossibile completare la configurazione',
    retry: 'Riprova',
    firstQuestion: 'Per iniziare, a cosa dedichi la maggior parte del tuo tempo?',
  },
} satisfies OnboardingTranslation;
