/*
 * Maps English voice-call messages to Bengali, with the English sentence itself serving as the
 * key. The entries cover connection and sending failures, ended calls, and features that need
 * another voice option or a newer app.
 */
import type { Translation } from '@/i18n/copy';
import type { gptLiveTexts } from '@/voice/gpt/gptLiveTexts.copy';

/**
 * Keys have to match the English copy character for character, final full stop included, so a
 * reworded source sentence needs its key changed here too. Product names stay in Latin script
 * inside the Bengali sentences.
 */
export default {
  'A voice command was rejected. Check the chat before relying on the answer.':
    'একটি ভয়েস কমান্ড গ্রহণ করা হয়নি। উত্তরের ওপর ভরসা করার আগে চ্যাট দেখে নিন।',
  'Camera input is available with Gemini Live.': 'ক্যামেরা ইনপুট Gemini Live-এ পাওয়া যায়।',
  'Could not establish an audio connection.': 'অডিও সংযোগ করা যায়নি।',
  'Could not negotiate the voice connection.': 'ভয়েস সংযোগ সেটআপ করা যায়নি।',
  'Could not send text to voice.': 'ভয়েস কলে টেক্সট পাঠানো যায়নি।',
  'Could not send the voice update.': 'ভয়েস আপডেট পাঠানো যায়নি।',
  'Could not start GPT-Live.': 'GPT-Live শুরু করা যায়নি।',
  'Could not update voice sources.': 'ভয়েসের উৎস আপডেট করা যায়নি।',
  'GPT-Live needs a newer version of the app. Update from TestFlight, or switch to Gemini Live in Settings.':
    'GPT-Live-এর জন্য অ্যাপের নতুন সংস্করণ দরকার। TestFlight থেকে আপডেট করুন, অথবা সেটিংসে Gemini Live বেছে নিন।',
  'Lookup sources': 'খোঁজের উৎস',
  'Screen sharing is available with Gemini Live.': 'স্ক্রিন শেয়ারিং Gemini Live-এ পাওয়া যায়।',
  'The call has ended. Start a new one to continue.': 'কল শেষ হয়েছে। চালিয়ে যেতে নতুন কল শুরু করুন।',
  'Voice connection lost. Start a new call to continue.':
    'ভয়েস সংযোগ বিচ্ছিন্ন হয়েছে। চালিয়ে যেতে নতুন কল শুরু করুন।',
  'Voice failed.': 'ভয়েস কলে সমস্যা হয়েছে।',
} satisfies Translation<typeof gptLiveTexts>;
