/*
 * Brazilian Portuguese versions of voice call messages, looked up by their English wording. They
 * cover connection and sending failures, the features that need Gemini Live, and the app version
 * GPT-Live requires.
 */
import type { Translation } from '@/i18n/copy';
import type { gptLiveTexts } from '@/voice/gpt/gptLiveTexts.copy';

/**
 * Product names such as GPT-Live, Gemini Live and TestFlight stay untranslated in the values. Keys
 * are complete sentences including the final period, so "Voice failed." matches but "Voice failed"
 * does not. The label "Lookup sources" is the exception without one.
 */
export default {
  'A voice command was rejected. Check the chat before relying on the answer.':
    'Um comando de voz foi recusado. Confira o chat antes de confiar na resposta.',
  'Camera input is available with Gemini Live.': 'A câmera está disponível com o Gemini Live.',
  'Could not establish an audio connection.': 'Não foi possível estabelecer uma conexão de áudio.',
  'Could not negotiate the voice connection.': 'Não foi possível negociar a conexão de voz.',
  'Could not send text to voice.': 'Não foi possível enviar o texto para a voz.',
  'Could not send the voice update.': 'Não foi possível enviar a atualização para a voz.',
  'Could not start GPT-Live.': 'Não foi possível iniciar o GPT-Live.',
  'Could not update voice sources.': 'Não foi possível atualizar as fontes da voz.',
  'GPT-Live needs a newer version of the app. Update from TestFlight, or switch to Gemini Live in Settings.':
    'O GPT-Live precisa de uma versão mais recente do app. Atualize pelo TestFlight ou mude para o Gemini Live nas Configurações.',
  'Lookup sources': 'Fontes consultadas',
  'Screen sharing is available with Gemini Live.':
    'O compartilhamento de tela está disponível com o Gemini Live.',
  'Voice connection lost. Start a new call to continue.':
    'A conexão de voz caiu. Inicie uma nova chamada para continuar.',
  'Voice failed.': 'A voz falhou.',
} satisfies Translation<typeof gptLiveTexts>;
