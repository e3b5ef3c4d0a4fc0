/*
 * Holds the European Portuguese texts of the flow, worded apart from the Brazilian ones: `skip` is
 * 'Agora não' here, but 'Pular por enquanto' there.
 */
import type { OnboardingTranslation } from '../english';

/**
 * The absent `cards` aren't borrowed from pt-BR. `getOnboardingCopy` reads a single language and
 * fills the gaps from English, so `connectApp` is 'Connect' here, not 'Conectar'. To show
 * Portuguese cards for this language, they have to be added to this object.
 */
export default {
  flow: {
    chooseLanguageTitle: 'Escolha o seu idioma',
    chooseLanguageBody:
      'O Marrowtide vai usar este idioma na configuração inicial, na interface, nas respostas da IA e nas suas primeiras receitas.',
    searchLanguage: 'Pesquisar idiomas',
    noLanguages: 'Nenhum idioma encontrado',
    setupTitle: 'Como pretende configurar tudo?',
    setupBody:
      'Tenha uma breve conversa com o Marrowtide. A falar ou a escrever, obtém o mesmo espaço de trabalho personalizado.',
    voice: 'Fale com o Marrowtide',
    voiceBody: 'Uma conversa natural por voz, de cerca de dois minutos.',
    typing: 'Escreva ao Marrowtide',
    typingBody: 'A mesma conversa, por escrito.',
    continue: 'Continuar',
    skip: 'Agora não',
    back: 'Voltar',
    startVoice: 'Iniciar conversa por voz',
    startTyping: 'Começar a escrever',
    inputPlaceholder: 'Escreva a sua resposta…',
    send: 'Enviar',
    listening: 'A ouvir…',
    generatingTitle: 'A criar o seu espaço de trabalho',
    generatingBody: 'Estamos a criar contextos e receitas personalizados no seu idioma.',
    readyTitle: 'O seu espaço de trabalho está pronto',
    readyBody: 'Os seus primeiros contextos e receitas foram criados no seu idioma.',
    openWorkspace: 'Abrir o Marrowtide',
    errorTitle: 'Não foi possível concluir a configuração',
    retry: 'Tentar novamente',
    firstQuestion: 'Para começar, a que dedica a maior parte do seu tempo?',
  },
} satisfies OnboardingTranslation;
