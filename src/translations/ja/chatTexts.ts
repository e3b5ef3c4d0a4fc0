/*
 * Japanese text for chat messages, attachments, source types and media generation, keyed by
 * English phrases.
 */
import type { chatTexts } from '@/chat/chatTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Keys mix straight apostrophes, a long dash and the single-character ellipsis, all of which count
 * in matching. Keys containing an apostrophe use double quotes so it needs no escaping.
 */
export default {
  Attachment: '添付ファイル',
  'Please review the attached files.': '添付ファイルを確認してください。',
  "I'll choose": '自分で選ぶ',
  'The turn could not finish.': '応答を完了できませんでした。',
  "That didn't go through. Please try again.": 'うまくいきませんでした。もう一度お試しください。',
  "Couldn't reach the server.": 'サーバーに接続できませんでした。',
  'New Chat': '新しいチャット',
  'Failed to create chat': 'チャットを作成できませんでした',
  Unknown: '不明',
  'Something went wrong. Please try again or switch to a different model.':
    '問題が発生しました。もう一度試すか、別のモデルに切り替えてください。',
  'Generated image — open fullscreen': '生成された画像を全画面で開く',
  'Copy message': 'メッセージをコピー',
  Queued: '待機中',
  'In context': 'コンテキスト内',
  Source: 'ソース',
  Document: 'ドキュメント',
  Meeting: '会議',
  'Your Documents': 'マイドキュメント',
  'Generating image…': '画像を生成中…',
  'Generating video…': '動画を生成中…',
  'Generating music…': '音楽を生成中…',
} satisfies Translation<typeof chatTexts>;
