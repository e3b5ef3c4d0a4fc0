/*
 * Translates the messages around answering a questionnaire during a task, keyed by the English
 * sentence.
 */
import type { turnTexts } from '@/chat/turnTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * “Turn” has no fixed translation here: depending on the message it becomes the answer being sent
 * or the previous answer still finishing. The limit of 2,000 characters is written out in both key
 * and value, so a new limit means editing both. “This questionnaire is no longer current.” also
 * begins a longer key that asks for a reload, and the two should keep the same opening.
 */
export default {
  'Complete your other answer before continuing.': 'अगाडि बढ्नुअघि आफ्नो अन्य जवाफ पूरा गर्नुहोस्।',
  'Please shorten your answer before continuing.': 'अगाडि बढ्नुअघि आफ्नो जवाफ छोट्याउनुहोस्।',
  'Continue the task using my answers.': 'मेरा जवाफका आधारमा काम जारी राख्नुहोस्।',
  'Could not answer the turn. Please try again.': 'जवाफ पठाउन सकिएन। कृपया फेरि प्रयास गर्नुहोस्।',
  'Could not confirm that the task stopped. Please check its status before retrying.':
    'काम रोकिएको पुष्टि हुन सकेन। फेरि प्रयास गर्नुअघि यसको स्थिति हेर्नुहोस्।',
  'Could not confirm your answer. Please try again.': 'तपाईंको जवाफ पुष्टि हुन सकेन। कृपया फेरि प्रयास गर्नुहोस्।',
  'Please shorten your additional instructions to 2,000 characters.':
    'कृपया आफ्ना थप निर्देशन 2,000 अक्षरभित्र राख्नुहोस्।',
  Task: 'काम',
  'The turn is still finishing. Please try again.': 'अघिल्लो जवाफ अझै सकिँदै छ। कृपया फेरि प्रयास गर्नुहोस्।',
  'This questionnaire is no longer current.': 'यो प्रश्नावली अब मान्य छैन।',
  'This questionnaire is no longer current. Reload the conversation to see its latest state.':
    'यो प्रश्नावली अब मान्य छैन। पछिल्लो स्थिति हेर्न कुराकानी फेरि लोड गर्नुहोस्।',
  'Waiting for the question. Please try again.': 'प्रश्नको प्रतीक्षा हुँदै छ। कृपया फेरि प्रयास गर्नुहोस्।',
  'Your answer is already being submitted.': 'तपाईंको जवाफ पहिले नै पठाइँदै छ।',
} satisfies Translation<typeof turnTexts>;
