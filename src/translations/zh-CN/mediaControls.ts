/*
 * Labels the audio player in Simplified Chinese and words its save, download and speed failures.
 */
import type { MediaControlsCopy } from '@/media/mediaControls.copy';

export default {
  music: '音乐',
  play: '播放音频',
  pause: '暂停音频',
  replay: '重播',
  seek: '调整进度',
  download: '下载',
  normalRate: '正常',
  // The sign is added here, so 1.5 gives "播放速度，当前 1.5×".
  playbackSpeed: (rate) => `播放速度，当前 ${rate}×`,
  savedToMusic: '已保存到“音乐”文件夹。',
  saveUnavailable: '此设备不支持保存。',
  downloadFailed: '音频下载失败。',
  speedFailed: '无法更改播放速度。',
} satisfies MediaControlsCopy;
