/*
 * Translates the status and failure messages of GPT-Live voice calls into Japanese, keyed by the
 * full English sentence. Product names such as GPT-Live, Gemini Live and TestFlight stay in Latin
 * script inside the Japanese text.
 */
import type { Translation } from '@/i18n/copy';
import type { gptLiveTexts } from '@/voice/gpt/gptLiveTexts.copy';

/**
 * Because the whole sentence is the key, even a changed full stop makes a different key, so edit
 * it together with its counterpart in gptLiveTexts. The rejected-command text tells the user to
 * check the chat before using the answer; keep that warning in any rewording.
 */
export default {
  'A voice command was rejected. Check the chat before relying on the answer.':
    '音声コマンドが拒否されました。回答を利用する前にチャットを確認してください。',
  'Camera input is available with Gemini Live.': 'カメラ入力はGemini Liveで利用できます。',
  'Could not establish an audio connection.': '音声接続を確立できませんでした。',
  'Could not negotiate the voice connection.': '音声接続の調整に失敗しました。',
  'Could not send text to voice.': '音声セッションにテキストを送信できませんでした。',
  'Could not send the voice update.': '音声の更新を送信できませんでした。',
  'Could not start GPT-Live.': 'GPT-Liveを開始できませんでした。',
  'Could not update voice sources.': '音声セッションのソースを更新できませんでした。',
  'GPT-Live needs a newer version of the app. Update from TestFlight, or switch to Gemini Live in Settings.':
    'GPT-Liveには新しいバージョンのアプリが必要です。TestFlightからアップデートするか、設定でGemini Liveに切り替えてください。',
  'Lookup sources': 'ソースを検索',
  'Screen sharing is available with Gemini Live.': '画面共有はGemini Liveで利用できます。',
  'Voice connection lost. Start a new call to continue.':
    '音声接続が切れました。続けるには新しい通話を開始してください。',
  'Voice failed.': '音声でエラーが発生しました。',
} satisfies Translation<typeof gptLiveTexts>;
