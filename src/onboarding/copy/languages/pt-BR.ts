/*
 * Holds the Brazilian Portuguese texts of all three groups: the flow, the app cards and the audio
 * controls. The plain code 'pt' leads here as well, not to the European texts.
 */
import type { OnboardingTranslation } from '../english';

/**
 * `getOnboardingCopy` spreads `flow` and `cards` into one flat object, so a key must not occur in
 * both: the text in `cards` would win. `controls` stays apart and replaces the English group as a
 * whole. `setupBody` and `firstQuestion` also make up the typed opener: for the name 'Ana' it is
 * 'Ana 👋', then 'Tenha uma conversa rápida…', then 'Para começar…', with a blank line between
 * them. A change to either text changes that message too.
 */
export default {
  flow: {
    chooseLanguageTitle: 'Escolha seu idioma',
    chooseLanguageBody:
      'O Marrowtide usará este idioma na configuração inicial, na interface, nas respostas da IA e nas suas primeiras receitas.',
    searchLanguage: 'Buscar idiomas',
    noLanguages: 'Nenhum idioma encontrado',
    setupTitle: 'Como você quer configurar tudo?',
    setupBody:
      'Tenha uma conversa rápida com o Marrowtide. Falando ou digitando, você recebe o mesmo espaço de trabalho personalizado.',
    voice: 'Fale com o Marrowtide',
    voiceBody: 'Uma conversa natural por voz, de uns dois minutos.',
    typing: 'Escreva para o Marrowtide',
    typingBody: 'A mesma conversa, em um chat.',
    continue: 'Continuar',
    skip: 'Pular por enquanto',
    back: 'Voltar',
    startVoice: 'Iniciar conversa por voz',
    startTyping: 'Começar a digitar',
    inputPlaceholder: 'Digite sua resposta…',
    send: 'Enviar',
    listening: 'Ouvindo…',
    generatingTitle: 'Criando seu espaço de trabalho',
    generatingBody: 'Estamos criando contextos e receitas personalizados no seu idioma.',
    readyTitle: 'Seu espaço de trabalho está pronto',
    readyBody: 'Seus primeiros contextos e receitas foram criados no seu idioma.',
    openWorkspace: 'Abrir o Marrowtide',
    errorTitle: 'Não foi possível concluir a configuração',
    retry: 'Tentar novamente',
    firstQuestion: 'Para começar, a que você dedica a maior parte do seu tempo?',
  },
  cards: {
    contextSetupTitle: 'Sua base de conhecimento',
    contextSetupBody:
      'Adicione um arquivo, uma nota ou uma fonte da web. O Marrowtide deixa este contexto pronto assim que o processamento terminar.',
    addContextSource: 'Adicionar uma fonte',
    connectedAppsTitle: 'Apps conectados',
    connectApp: 'Conectar',
    connectionReady: 'Pronto para conectar',
    connectionOpening: 'Abrindo o login seguro…',
    connectionConnected: 'Conectado',
    connectionFailed: 'Não foi possível conectar. Tente novamente',
    connectionSkipped: 'Ignorado',
  },
  controls: {
    muteSpeaker: 'Silenciar alto-falante',
    unmuteSpeaker: 'Ativar alto-falante',
    muteMicrophone: 'Silenciar o microfone',
    unmuteMicrophone: 'Ativar o microfone',
    errorMessage: 'Não foi possível concluir esta ação. Tente novamente.',
  },
} satisfies OnboardingTranslation;
