/*
 * Provides the French onboarding texts, with all three groups filled in, so that none is replaced
 * by its English counterpart.
 */
import type { OnboardingTranslation } from '../english';

/**
 * Users are addressed formally with "vous", unlike in the German and Spanish texts, so don't carry
 * the tone over from those. The connection states are feminine ("Connectée", "Ignorée", "Prête")
 * to agree with "application", which the card's state text doesn't repeat. Apostrophes are the
 * typographic ’ and not the straight one, which would end these single-quoted strings unless
 * escaped. Question marks have a space before them, as French usage asks. As `satisfies` compares
 * keys and not wording, none of these rules is checked by the compiler.
 */
export default {
  flow: {
    chooseLanguageTitle: 'Choisissez votre langue',
    chooseLanguageBody:
      'Marrowtide utilisera cette langue pour la prise en main, l’interface, les réponses de l’IA et vos premières recettes.',
    searchLanguage: 'Rechercher une langue',
    noLanguages: 'Aucune langue trouvée',
    setupTitle: 'Comment souhaitez-vous procéder ?',
    setupBody:
      'Échangez quelques instants avec Marrowtide. À l’oral comme à l’écrit, vous obtenez le même espace de travail personnalisé.',
    voice: 'Parler avec Marrowtide',
    voiceBody: 'Une conversation naturelle, d’environ deux minutes.',
    typing: 'Écrire à Marrowtide',
    typingBody: 'La même conversation, par écrit.',
    continue: 'Continuer',
    skip: 'Plus tard',
    back: 'Retour',
    startVoice: 'Démarrer la conversation vocale',
    startTyping: 'Commencer à écrire',
    inputPlaceholder: 'Saisissez votre réponse…',
    send: 'Envoyer',
    listening: 'À l’écoute…',
    generatingTitle: 'Création de votre espace de travail',
    generatingBody: 'Nous créons des contextes et des recettes personnalisés dans votre langue.',
    readyTitle: 'Votre espace de travail est prêt',
    readyBody: 'Vos premiers contextes et recettes ont été créés dans votre langue.',
    openWorkspace: 'Ouvrir Marrowtide',
    errorTitle: 'Impossible de terminer la configuration',
    retry: 'Réessayer',
    firstQuestion: 'Pour commencer, à quoi consacrez-vous l’essentiel de votre temps ?',
  },
  cards: {
    contextSetupTitle: 'Votre base de connaissances',
    contextSetupBody:
      'Ajoutez un fichier, une note ou une source web. Marrowtide met ce contexte à disposition dès la fin du traitement.',
    addContextSource: 'Ajouter une source',
    connectedAppsTitle: 'Applications connectées',
    connectApp: 'Connecter',
    connectionReady: 'Prête à être connectée',
    connectionOpening: 'Ouverture de la connexion sécurisée…',
    connectionConnected: 'Connectée',
    connectionFailed: 'Connexion impossible. Réessayez',
    connectionSkipped: 'Ignorée',
  },
  controls: {
    muteSpeaker: 'Couper le haut-parleur',
    unmuteSpeaker: 'Activer le haut-parleur',
    muteMicrophone: 'Couper le micro',
    unmuteMicrophone: 'Activer le micro',
    errorMessage: 'Nous n’avons pas pu effectuer cette action. Veuillez réessayer.',
  },
} satisfies OnboardingTranslation;
