/*
 * Provides the German onboarding texts. All three groups are present, so none of them falls back
 * to English. The texts are plain strings with no placeholders, and screens look them up by key.
 */
import type { OnboardingTranslation } from '../english';

/**
 * `satisfies` checks the keys against the English groups: a missing or misspelt key is a type
 * error, while the wording is left to the translator. Users are addressed informally with "du", so
 * new texts should do the same. Contexts and Recipes are "Kontexte" and "Rezepte" in all groups;
 * keep these words, as the same screen can combine texts from several groups. `listening` is
 * written in the third person ("Hört zu…") because it describes what the other side of the call is
 * doing, not what the user should do.
 */
export default {
  flow: {
    chooseLanguageTitle: 'Wähle deine Sprache',
    chooseLanguageBody:
      'Marrowtide verwendet diese Sprache für die Einrichtung, die Oberfläche, KI-Antworten und deine ersten Rezepte.',
    searchLanguage: 'Sprachen suchen',
    noLanguages: 'Keine Sprachen gefunden',
    setupTitle: 'Wie möchtest du alles einrichten?',
    setupBody:
      'Führe ein kurzes Gespräch mit Marrowtide. Ob du sprichst oder tippst: Du bekommst denselben persönlichen Arbeitsbereich.',
    voice: 'Mit Marrowtide sprechen',
    voiceBody: 'Ein lockeres Gespräch von etwa zwei Minuten.',
    typing: 'Mit Marrowtide schreiben',
    typingBody: 'Dasselbe Gespräch im vertrauten Chat.',
    continue: 'Weiter',
    skip: 'Überspringen',
    back: 'Zurück',
    startVoice: 'Gespräch starten',
    startTyping: 'Lieber tippen',
    inputPlaceholder: 'Antwort eingeben…',
    send: 'Senden',
    listening: 'Hört zu…',
    generatingTitle: 'Dein Arbeitsbereich entsteht',
    generatingBody: 'Persönliche Kontexte und Rezepte werden in deiner Sprache erstellt.',
    readyTitle: 'Dein Arbeitsbereich ist bereit',
    readyBody: 'Deine ersten Kontexte und Rezepte wurden in deiner Sprache erstellt.',
    openWorkspace: 'Marrowtide öffnen',
    errorTitle: 'Die Einrichtung konnte nicht abgeschlossen werden',
    retry: 'Erneut versuchen',
    firstQuestion: 'Zum Einstieg: Womit verbringst du die meiste Zeit?',
  },
  cards: {
    contextSetupTitle: 'Deine Wissensbasis',
    contextSetupBody:
      'Füge eine Datei, Notiz oder Webquelle hinzu. Marrowtide stellt diesen Kontext nach der Verarbeitung bereit.',
    addContextSource: 'Quelle hinzufügen',
    connectedAppsTitle: 'Verbundene Apps',
    connectApp: 'Verbinden',
    connectionReady: 'Bereit zum Verbinden',
    connectionOpening: 'Sichere Anmeldung wird geöffnet…',
    connectionConnected: 'Verbunden',
    connectionFailed: 'Verbindung fehlgeschlagen – versuche es erneut',
    connectionSkipped: 'Übersprungen',
  },
  controls: {
    muteSpeaker: 'Lautsprecher ausschalten',
    unmuteSpeaker: 'Lautsprecher einschalten',
    muteMicrophone: 'Mikrofon stummschalten',
    unmuteMicrophone: 'Mikrofon einschalten',
    errorMessage: 'Wir konnten diese Aktion nicht abschließen. Bitte versuche es erneut.',
  },
} satisfies OnboardingTranslation;
