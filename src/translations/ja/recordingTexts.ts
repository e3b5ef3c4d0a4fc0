/*
 * Translates the recording screens into Japanese, from the microphone permission and start hints
 * to pausing, saving and recordings left on the device. Most entries are whole sentences, but a
 * few are fragments that are placed around a value.
 */
import type { Translation } from '@/i18n/copy';
import type { recordingTexts } from '@/meetings/recording/recordingTexts.copy';

/**
 * 'Records up to' and the 'minutes, …' entry frame a number, so 90 reads as 最長 90 分まで録音し…;
 * translate them as a pair. 'left of your' becomes the label 録音可能 / 上限 because the English word
 * order does not carry over. Curly quotes and apostrophes are part of the keys. The kept-recording
 * messages must continue to say both that the audio remains and that no retry will follow. The
 * paused text quotes 再開, the label of Resume, so the two change together.
 */
export default {
  'Microphone Permission': 'マイクの許可',
  'Microphone access is required to record audio.': '録音にはマイクへのアクセスが必要です。',
  'Open Settings': '設定を開く',
  'Recording kept on this device': '録音はこのデバイスに残っています',
  '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.':
    '会議が存在しないため、「{{p0}}」の保存を完了できませんでした。音声はここに残っていますが、再試行は行われません。',
  '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.':
    '会議が存在しないため、{{p0}}件の録音の保存を完了できませんでした。音声はここに残っていますが、再試行は行われません。',
  'Summary ready · tap to open': '要約ができました · タップして開く',
  'Device microphone': 'デバイスのマイク',
  'Your level appears here once recording starts': '録音を始めると、ここに音量が表示されます',
  'Records up to': '最長',
  'minutes, then stops and saves on its own.': '分まで録音し、自動で停止して保存します。',
  'WHEN YOU STOP': '停止すると',
  'A transcript with every speaker separated': '話者ごとに分かれた文字起こし',
  'A summary and the action items people agreed to': '要約と、合意したアクション項目',
  'Saved straight to Meetings — nothing to file': '「会議」に直接保存され、整理は不要',
  'In Expo Go, leaving the app stops the recording. What was captured until then stays saved.':
    'Expo Goでは、アプリを離れると録音が停止します。それまでの内容は保存されます。',
  'Saved on this phone as you go. In Expo Go, recording stops when you leave the app; whatever was captured stays.':
    '録音しながらこのスマートフォンに保存されます。Expo Goではアプリを離れると録音が停止しますが、録音済みの内容は残ります。',
  Saving: '保存中',
  Paused: '一時停止中',
  Recording: '録音中',
  'Started {{p0}}': '{{p0}}に開始',
  'left of your': '録音可能 / 上限',
  Pause: '一時停止',
  Resume: '再開',
  'Pause recording': '録音を一時停止',
  'Resume recording': '録音を再開',
  'Reopens the microphone and continues this meeting.': 'マイクを再びオンにして、この会議を続けます。',
  'Closes and saves the current segment. Time paused is not counted.':
    '現在の区間を終了して保存します。一時停止中の時間は含まれません。',
  'Saving final segments…': '最後の区間を保存中…',
  'Stop & save': '停止して保存',
  'Paused — everything up to this point is already saved and uploading. Nothing is being recorded until you tap Resume.':
    '一時停止中です。ここまでの内容は保存済みで、アップロードしています。「再開」をタップするまで録音されません。',
} satisfies Translation<typeof recordingTexts>;
