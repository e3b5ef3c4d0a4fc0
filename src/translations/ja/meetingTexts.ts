/*
 * Translates meeting texts into Japanese, from uploads and the notetaker to transcripts, speakers
 * and action items. The English phrase is the key, with {{p0}} and {{p1}} marking inserted values.
 */
import type { Translation } from '@/i18n/copy';
import type { meetingTexts } from '@/meetings/meetingTexts.copy';

/**
 * Keys with a straight apostrophe use double quotes, and the doubled spaces around · are part of
 * the upload key. Both participant keys share one form, so 1 and 5 become 参加者1人 and 参加者5人. Token
 * positions follow Japanese order: 12:30 in the jump label gives 文字起こしの12:30へ移動.
 */
export default {
  'Room {{p0}}': 'ルーム{{p0}}',
  'Meeting {{p0}}': '会議{{p0}}',
  'Transcript – {{p0}}': '文字起こし – {{p0}}',
  'M4A, MP3, WAV or AAC  ·  up to {{p0}}': 'M4A、MP3、WAV、AAC  ·  最大{{p0}}',
  "You can close this — the upload keeps going and the meeting appears in Meetings when it's ready.":
    'この画面を閉じてもアップロードは続きます。準備ができると「会議」に表示されます。',
  'Enter a Zoom, Google Meet or Microsoft Teams meeting link.':
    'Zoom、Google Meet、Microsoft Teamsの会議リンクを入力してください。',
  "Couldn't add the notetaker. Please try again.":
    '議事録ボットを追加できませんでした。もう一度お試しください。',
  "Couldn't remove the notetaker. Please try again.":
    '議事録ボットを外せませんでした。もう一度お試しください。',
  'No speech was detected in this recording.': 'この録音から発話は検出されませんでした。',
  'Auto-record is off for this organization': 'この組織では自動録音がオフになっています',
  '{{p0}} participant': '参加者{{p0}}人',
  '{{p0}} participants': '参加者{{p0}}人',
  "Couldn't rename the meeting. Please try again.": '会議名を変更できませんでした。もう一度お試しください。',
  'Chat: {{p0}}': 'チャット：{{p0}}',
  'Show more': 'もっと見る',
  'Show less': '折りたたむ',
  'View all {{p0}}': '{{p0}}件すべて表示',
  '{{p0}} action: {{p1}}': 'アクション項目（{{p0}}）：{{p1}}',
  Completed: '完了',
  Incomplete: '未完了',
  'Due {{p0}}': '期限：{{p0}}',
  'Jump to transcript at {{p0}}': '文字起こしの{{p0}}へ移動',
  Transcript: '文字起こし',
  'Evidence ·': '根拠 ·',
  'Failed to update the action item.': 'アクション項目を更新できませんでした。',
  All: 'すべて',
  'All speakers': 'すべての話者',
  Unknown: '不明',
  'Filter by speaker, currently {{p0}}': '話者で絞り込み、現在：{{p0}}',
  'No lines match this search.': '検索に一致する行はありません。',
  'Clear filters': 'フィルタをクリア',
  'Tap a speaker name to rename or identify them.':
    '話者名をタップすると、名前の変更や人物の指定ができます。',
} satisfies Translation<typeof meetingTexts>;
