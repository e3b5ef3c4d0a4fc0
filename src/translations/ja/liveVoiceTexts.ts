/*
 * Translates live voice session messages into Japanese, keyed by the English sentence. They cover
 * a call already in progress, a dropped session and the switch to Gemini Live.
 */
import type { Translation } from '@/i18n/copy';
import type { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';

/**
 * The long GPT-Live entry explains why the call uses another engine and names two ways to clear
 * the notice, updating or choosing Gemini Live; keep both.
 */
export default {
  'End the active voice call first.': '先に進行中の音声通話を終了してください。',
  'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.':
    'GPT-Liveには新しいビルドのアプリが必要なため、この通話ではGemini Liveを使用しています。TestFlightからアップデートするか、設定でGemini Liveを選ぶと、この表示は消えます。',
  'Responding…': '応答中…',
  'Session lost': 'セッションが切れました',
  'The live session dropped. Tap to reconnect.':
    'ライブセッションが切断されました。タップして再接続してください。',
  'Voice Conversation': '音声会話',
} satisfies Translation<typeof liveVoiceTexts>;
