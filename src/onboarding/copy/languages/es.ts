/*
 * Provides the Spanish onboarding texts. It fills all three groups, so no part of the onboarding
 * covered by them switches to English.
 */
import type { OnboardingTranslation } from '../english';

/**
 * The type check covers keys only, so the tone has to be kept by hand: the texts address the user
 * informally, as "tú". Contexts and Recipes are "contextos" and "recetas" throughout. The
 * connection states are feminine ("Conectada", "Omitida", "Lista") because they describe "la app";
 * a card shows them without that noun, so the agreement is easy to break. Questions need the
 * opening mark as well, and it goes where the question starts, which can be mid-sentence, as in
 * `firstQuestion`. `voice` must also read well as a status, as it is shown while the model speaks.
 */
export default {
  flow: {
    chooseLanguageTitle: 'Elige tu idioma',
    chooseLanguageBody:
      'Marrowtide usará este idioma en la configuración inicial, la interfaz, las respuestas de la IA y tus primeras recetas.',
    searchLanguage: 'Buscar idiomas',
    noLanguages: 'No se encontraron idiomas',
    setupTitle: '¿Cómo quieres configurarlo todo?',
    setupBody:
      'Ten una breve conversación con Marrowtide. Tanto si hablas como si escribes, obtendrás el mismo espacio de trabajo personalizado.',
    voice: 'Habla con Marrowtide',
    voiceBody: 'Una conversación de voz natural, de unos dos minutos.',
    typing: 'Escribe a Marrowtide',
    typingBody: 'La misma conversación, en un chat.',
    continue: 'Continuar',
    skip: 'Omitir por ahora',
    back: 'Atrás',
    startVoice: 'Iniciar conversación de voz',
    startTyping: 'Empezar a escribir',
    inputPlaceholder: 'Escribe tu respuesta…',
    send: 'Enviar',
    listening: 'Escuchando…',
    generatingTitle: 'Creando tu espacio de trabajo',
    generatingBody: 'Estamos creando contextos y recetas personalizados en tu idioma.',
    readyTitle: 'Tu espacio de trabajo está listo',
    readyBody: 'Tus primeros contextos y recetas se crearon en tu idioma preferido.',
    openWorkspace: 'Abrir Marrowtide',
    errorTitle: 'No se pudo terminar la configuración',
    retry: 'Reintentar',
    firstQuestion: 'Para empezar, ¿a qué dedicas la mayor parte de tu tiempo?',
  },
  cards: {
    contextSetupTitle: 'Tu base de conocimiento',
    contextSetupBody:
      'Añade un archivo, una nota o una fuente web. Marrowtide tendrá listo este contexto cuando termine de procesarlo.',
    addContextSource: 'Añadir una fuente',
    connectedAppsTitle: 'Apps conectadas',
    connectApp: 'Conectar',
    connectionReady: 'Lista para conectar',
    connectionOpening: 'Abriendo el inicio de sesión seguro…',
    connectionConnected: 'Conectada',
    connectionFailed: 'No se pudo conectar. Inténtalo de nuevo',
    connectionSkipped: 'Omitida',
  },
  controls: {
    muteSpeaker: 'Silenciar altavoz',
    unmuteSpeaker: 'Activar altavoz',
    muteMicrophone: 'Silenciar el micrófono',
    unmuteMicrophone: 'Activar el micrófono',
    errorMessage: 'No pudimos completar esta acción. Inténtalo de nuevo.',
  },
} satisfies OnboardingTranslation;
