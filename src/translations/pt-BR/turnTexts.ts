/*
 * Translates the messages shown while a turn waits for, receives or fails to accept the user's
 * answers. The English sentence is the key, so rewording the source without renaming the key here
 * breaks the pairing. Short and long variants of one message are separate entries and need
 * updating together.
 */
import type { turnTexts } from '@/chat/turnTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The 2,000 limit is plain text in both key and value, written 2.000 in Portuguese; changing the
 * limit means editing both by hand.
 */
export default {
  'Complete your other answer before continuing.': 'Complete sua outra resposta antes de continuar.',
  'Continue the task using my answers.': 'Continue a tarefa com as minhas respostas.',
  'Could not answer the turn.': 'Não foi possível responder ao turno.',
  'Could not answer the turn. Please try again.': 'Não foi possível responder ao turno. Tente novamente.',
  'Could not confirm that the task stopped. Please check its status before retrying.':
    'Não foi possível confirmar que a tarefa parou. Verifique o status dela antes de tentar de novo.',
  'Could not confirm your answer. Please try again.':
    'Não foi possível confirmar sua resposta. Tente novamente.',
  'Please shorten your additional instructions to 2,000 characters.':
    'Reduza suas instruções adicionais para 2.000 caracteres.',
  Task: 'Tarefa',
  'The turn is still finishing. Please try again.': 'O turno ainda está terminando. Tente novamente.',
  'This questionnaire is no longer current.': 'Este questionário não vale mais.',
  'This questionnaire is no longer current. Reload the conversation to see its latest state.':
    'Este questionário não vale mais. Recarregue a conversa para ver o estado atual.',
  'Waiting for the question. Please try again.': 'Aguardando a pergunta. Tente novamente.',
  'Your answer is already being submitted.': 'Sua resposta já está sendo enviada.',
} satisfies Translation<typeof turnTexts>;
