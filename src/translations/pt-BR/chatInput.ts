/*
 * Brazilian Portuguese placeholder suggestions for the chat input, grouped by the kind of chat.
 * Most groups are lists of alternative prompts; the voice group is a function because it names the
 * selected voice.
 */
import type { getChatInputCopy } from '@/chat/composer/chatInput.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Lists may differ in length, from one prompt under plan to four under auto. autoMeeting is a
 * single string kept outside the auto list, so it can be used separately from the general prompts.
 */
export default {
  regular: [
    'Descreva o que você precisa…',
    'Digite @ para adicionar um contexto',
    'Digite / para usar uma receita',
  ],
  auto: [
    'Pergunte qualquer coisa…',
    'Digite @ para adicionar um contexto',
    'Crie um documento ou uma apresentação…',
    'Digite / para usar uma receita',
  ],
  autoMeeting: 'Prepare-me para minha próxima reunião…',
  agent: ['Delegue uma tarefa…', 'Resolva coisas nos seus apps…'],
  // Returns a new list on each call; just the first prompt contains the voice, so "Luna" gives "O
  // que Luna deve dizer?".
  googleAudio: (voice) => [`O que ${voice} deve dizer?`, 'Indique um tom, como “diga com carinho”…'],
  music: ['Descreva uma música…', 'Indique gênero, clima e andamento…'],
  modes: {
    deep_think: ['Pergunte algo difícil…', 'Analise uma decisão a fundo…'],
    code: ['Descreva o que criar…', 'Cole um erro para corrigir…'],
    creative: ['Comece uma história, um poema ou um post…'],
    images: ['Descreva uma imagem…', 'Anexe uma foto para alterá-la…'],
    video: ['Descreva uma cena…', 'Diga como a câmera se move…'],
    audio: ['Escreva o que deve ser falado…'],
    research: ['O que devo pesquisar?', 'Compare opções, com fontes…'],
    plan: ['Descreva seu objetivo…'],
  },
  status: { connecting: 'Conectando…' },
  tools: { promptEnhance: 'Melhorar prompt' },
} satisfies Translation<typeof getChatInputCopy>;
