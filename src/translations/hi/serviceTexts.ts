/*
 * Maps English sign-in, sign-out and language messages to Hindi, using the full English text as
 * the key.
 */
import type { Translation } from '@/i18n/copy';
import type { serviceTexts } from '@/services/serviceTexts.copy';

/**
 * “Please sign in again.” also begins a longer key. They are separate entries, and the longer one
 * adds that unfinished writing is still there, so a wording change usually belongs in both.
 */
export default {
  'SSO required': 'SSO से साइन इन करना ज़रूरी है',
  'Your organization requires SSO. Please sign in via SSO.':
    'आपके संगठन में SSO से ही साइन इन किया जा सकता है। कृपया SSO से साइन इन करें।',
  'Failed to update language': 'भाषा बदली नहीं जा सकी',
  'Signed out on this device': 'इस डिवाइस से साइन आउट हो गया',
  'You were signed out': 'आप साइन आउट हो गए',
  'Please sign in again.': 'कृपया फिर से साइन इन करें।',
  'Please sign in again. What you were writing waits here.':
    'कृपया फिर से साइन इन करें। आप जो लिख रहे थे, वह यहीं है।',
  'The service couldn’t be reached, so other devices may still be signed in.':
    'सेवा तक नहीं पहुँचा जा सका, इसलिए दूसरे डिवाइस अब भी साइन इन हो सकते हैं।',
} satisfies Translation<typeof serviceTexts>;
