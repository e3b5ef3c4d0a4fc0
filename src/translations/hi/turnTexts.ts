/*
 * Maps the English messages for answering a questionnaire and continuing a task to Hindi. Most
 * address the user, covering answers that are incomplete, too long, outdated, already being sent
 * or unconfirmed.
 */
import type { turnTexts } from '@/chat/turnTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * “Continue the task using my answers.” is in the user's own voice, hence मेरे rather than आपके.
 * The 2,000 character limit is written into both key and value, so a new limit means editing both.
 * The message about an unconfirmed stop asks for a status check before retrying, because the task
 * may still be running.
 */
export default {
  'Complete your other answer before continuing.': 'आगे बढ़ने से पहले अपना अन्य जवाब पूरा करें।',
  'Please shorten your answer before continuing.': 'आगे बढ़ने से पहले अपना जवाब छोटा करें।',
  'Continue the task using my answers.': 'मेरे जवाबों के आधार पर काम जारी रखें।',
  'Could not answer the turn. Please try again.': 'जवाब नहीं भेजा जा सका। कृपया फिर कोशिश करें।',
  'Could not confirm that the task stopped. Please check its status before retrying.':
    'काम रुकने की पुष्टि नहीं हो सकी। फिर कोशिश करने से पहले उसकी स्थिति देख लें।',
  'Could not confirm your answer. Please try again.': 'आपके जवाब की पुष्टि नहीं हो सकी। कृपया फिर कोशिश करें।',
  'Please shorten your additional instructions to 2,000 characters.':
    'कृपया अपने अतिरिक्त निर्देश 2,000 अक्षरों तक सीमित रखें।',
  Task: 'काम',
  'The turn is still finishing. Please try again.': 'पिछला जवाब अभी पूरा हो रहा है। कृपया फिर कोशिश करें।',
  'This questionnaire is no longer current.': 'यह प्रश्नावली अब मान्य नहीं है।',
  'This questionnaire is no longer current. Reload the conversation to see its latest state.':
    'यह प्रश्नावली अब मान्य नहीं है। ताज़ा स्थिति देखने के लिए बातचीत फिर से लोड करें।',
  'Waiting for the question. Please try again.': 'सवाल का इंतज़ार है। कृपया फिर कोशिश करें।',
  'Your answer is already being submitted.': 'आपका जवाब पहले से भेजा जा रहा है।',
} satisfies Translation<typeof turnTexts>;
