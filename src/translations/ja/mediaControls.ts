/*
 * Words the audio player controls in Japanese, including download results and the playback speed.
 */
import type { MediaControlsCopy } from '@/media/mediaControls.copy';

export default {
  music: '音楽',
  play: '音声を再生',
  pause: '音声を一時停止',
  replay: 'もう一度再生',
  seek: '再生位置',
  download: 'ダウンロード',
  normalRate: '標準',
  // Includes the current rate in the label: 1.5 gives 再生速度、現在1.5倍.
  playbackSpeed: (rate) => `再生速度、現在${rate}倍`,
  savedToMusic: '「ミュージック」フォルダに保存しました。',
  saveUnavailable: 'このデバイスでは保存できません。',
  downloadFailed: '音声をダウンロードできませんでした。',
  speedFailed: '再生速度を変更できませんでした。',
} satisfies MediaControlsCopy;
