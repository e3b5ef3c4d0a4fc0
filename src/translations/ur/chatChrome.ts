/*
 * Urdu text for the controls around a chat: live voice, agent status, search results and
 * connecting an app. Connection trouble is split into a lost connection, a failed one, a failed
 * reconnect and an expired session, with advice to check the network, try again or reconnect.
 */
import type { ChatChromeCopy } from '@/i18n/chatChrome.copy';
import { pluralIn } from '@/i18n/plural';

const plural = pluralIn('ur');

/**
 * returnAfterConnecting quotes the done label 'ہو گیا', so the two must change together.
 */
export default {
  scrollToBottom: 'سب سے نیچے جائیں',
  liveVoice: 'لائیو آواز',
  speaking: 'بول رہا ہے…',
  muted: 'خاموش',
  listening: 'سن رہا ہے…',
  openLiveVoice: 'لائیو آواز کھولیں',
  muteMicrophone: 'مائیک بند کریں',
  unmuteMicrophone: 'مائیک کھولیں',
  endVoiceSession: 'صوتی سیشن ختم کریں',
  agentThinking: 'سوچ رہا ہے',
  agentAnalyzing: 'تجزیہ جاری ہے',
  agentPlanning: 'منصوبہ بن رہا ہے',
  agentResponding: 'جواب دے رہا ہے',
  reconnectFailed: 'پھر سے رابطہ نہیں ہو سکا۔ دوبارہ کوشش کریں۔',
  liveSessionExpired: 'لائیو سیشن ختم ہو گیا۔ جاری رکھنے کے لیے دوبارہ رابطہ کریں۔',
  liveDevBuildRequired: 'لائیو موڈ کے لیے ایپ کا تازہ ترین ورژن درکار ہے۔',
  connectionLost: 'رابطہ ٹوٹ گیا۔ اپنا نیٹ ورک جانچیں۔',
  connectionFailed: 'رابطہ نہیں ہو سکا۔ دوبارہ کوشش کریں۔',
  screenShareDevBuildRequired: 'اسکرین شیئر کرنے کے لیے ایپ کا تازہ ترین ورژن درکار ہے۔',
  // Noun and verb both change with the number, 'سوال تلاش کیا' for 1 and 'سوالات تلاش کیے' for 4,
  // so each form holds the whole phrase.
  searchedQueries: (count) =>
    plural(count, { one: `${count} سوال تلاش کیا`, other: `${count} سوالات تلاش کیے` }),
  ragMetadataOnly: 'تلاش میں صرف دستاویز کا میٹا ڈیٹا ملا، اس لیے ممکن ہے جواب پوری دستاویز کی عکاسی نہ کرے۔',
  documents: (count) => plural(count, { one: `${count} دستاویز`, other: `${count} دستاویزات` }),
  allMeetings: 'تمام میٹنگز',
  // The name leads because the verb ends the Urdu phrase.
  removeItem: (name) => `${name} ہٹائیں`,
  appConnected: (name) => `${name} منسلک ہو گیا`,
  integrationReady: 'اب آپ یہ انضمام استعمال کر سکتے ہیں۔',
  connectAccountHint: 'اپنا اکاؤنٹ منسلک کرنے کے لیے ٹیپ کریں۔',
  done: 'ہو گیا',
  connect: 'منسلک کریں',
  returnAfterConnecting: 'منسلک کرنے کے بعد واپس آ کر ”ہو گیا“ کہیں۔',
} satisfies ChatChromeCopy;
