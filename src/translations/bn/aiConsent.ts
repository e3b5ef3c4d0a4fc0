/*
 * Holds the Bengali text of a consent screen that tells the user which data goes to AI services,
 * who receives it and how it is handled, then asks them to accept or sign out. The keys are flat
 * strings with dots in them, not nested objects, and the prefix marks the part of the screen a
 * text belongs to. Declining has its own confirmation wording, with separate texts for going back,
 * signing out, the wait and a failed sign-out.
 */
import type { getAIConsentCopy } from '@/auth/aiConsent.copy';
import type { Translation } from '@/i18n/copy';

/**
 * These sentences state what the user agrees to, so a change of wording changes the promise. Some
 * promises appear twice and have to agree: the header subtitle and safe.notStored both say that
 * the AI companies do not keep the data. The a11y entries are fuller than the visible labels they
 * accompany; legal.privacy only names the policy, for example, while a11y.privacy says to open it.
 */
export default {
  'header.title': 'শুরু করার আগে',
  'header.subtitle':
    'Marrowtide-এ চ্যাট, ট্রান্সক্রিপ্ট আর খোঁজার মতো সুবিধা চলে AI মডেল দিয়ে, তাই আপনার ডেটা সেগুলোর কাছে পাঠানো হয়। ডেটা তখনই প্রসেস হয়, AI কোম্পানিগুলো তা কখনও জমিয়ে রাখে না।',
  'section.processed': 'AI কী কী প্রসেস করে',
  'section.providers': 'আপনার ডেটা কারা প্রসেস করে',
  'section.safe': 'আপনার ডেটা সুরক্ষিত',

  'data.messages.label': 'মেসেজ ও আলাপ',
  'data.messages.detail': 'OpenRouter-এর মাধ্যমে AI মডেলের (OpenAI, Anthropic, Google) কাছে যায়',
  'data.documents.label': 'ডকুমেন্ট ও ছবি',
  'data.documents.detail': 'আপনার ফাইল বুঝতে OpenRouter-এর AI মডেল এগুলো পড়ে',
  'data.audio.label': 'অডিও রেকর্ডিং',
  'data.audio.detail': 'ট্রান্সক্রিপ্ট তৈরির জন্য Deepgram-এ পাঠানো হয়, তারপর মুছে ফেলা হয়',
  'data.knowledge.label': 'নলেজ বেসের লেখা',
  'data.knowledge.detail': 'আপনার প্রশ্নের উত্তর দিতে OpenRouter-এর AI এগুলো পড়ে',
  'data.meetings.label': 'মিটিংয়ের ট্রান্সক্রিপ্ট',
  'data.meetings.detail': 'সারাংশ তৈরি করতে OpenRouter-এর AI এগুলো পড়ে',

  'provider.openrouter.detail': 'OpenAI, Anthropic, Google ও Meta-র কাছে পৌঁছে দেয়',
  'provider.openrouter.purpose': 'চ্যাটে AI-এর উত্তর',
  'provider.deepgram.detail': 'অডিও রেকর্ডিং পায়',
  'provider.deepgram.purpose': 'কথাকে লেখায় বদলানো',
  'provider.fal.detail': 'প্রম্পট ও নমুনা ছবি পায়',
  'provider.fal.purpose': 'ছবি ও ভিডিও তৈরি',
  'provider.exa.detail': 'খোঁজার শব্দগুলো পায়',
  'provider.exa.purpose': 'ওয়েবে খোঁজ ও গবেষণা',
  'provider.composio.detail': 'কাজের নির্দেশ পায়',
  'provider.composio.purpose': 'অন্য অ্যাপের সঙ্গে সংযোগ',

  'safe.notStored': 'AI কোম্পানিগুলো কখনও জমিয়ে রাখে না',
  'safe.encrypted': 'পাঠানোর সময় এনক্রিপ্ট করা থাকে',
  'safe.noTraining': 'AI মডেলকে শেখাতে কখনও ব্যবহার হয় না',
  'safe.noSale': 'অন্য কারও কাছে কখনও বিক্রি হয় না',

  'legal.intro': 'আমরা আপনার ডেটা কীভাবে সামলাই, বিস্তারিত পড়ুন:',
  'legal.privacy': 'গোপনীয়তা নীতি',
  'a11y.privacy': 'গোপনীয়তা নীতি খুলুন',
  'legal.terms': 'পরিষেবার শর্তাবলি',
  'a11y.terms': 'পরিষেবার শর্তাবলি খুলুন',

  'cta.accept': 'রাজি আছি, এগিয়ে যান',
  'a11y.accept': 'AI প্রসেসিংয়ে রাজি হয়ে এগিয়ে যান',
  'a11y.submitting': 'আপনার উত্তর সেভ হচ্ছে',
  'cta.decline': 'না, আমাকে সাইন আউট করুন',
  'a11y.decline': 'রাজি না হয়ে সাইন আউট করুন',
  'status.signingOut': 'সাইন আউট হচ্ছে…',

  'decline.title': 'আপনি কি নিশ্চিত?',
  'decline.message':
    'AI পরিষেবা ছাড়া Marrowtide চলে না: চ্যাট, ছবি তৈরি আর আরও অনেক কিছু তাতেই হয়। রাজি না হলে আমরা আপনাকে সাইন আউট করে দেব।',
  'decline.goBack': 'ফিরে যান',
  'decline.signOut': 'সাইন আউট করুন',

  'error.save': 'আপনার সম্মতি সেভ করা যায়নি। অনুগ্রহ করে আবার চেষ্টা করুন।',
  'error.signOut': 'আপনাকে সাইন আউট করা যায়নি। অনুগ্রহ করে আবার চেষ্টা করুন।',
  'error.retry': 'আবার চেষ্টা',
  'a11y.retry': 'আপনার উত্তর আবার পাঠান',
} satisfies Translation<typeof getAIConsentCopy>;
