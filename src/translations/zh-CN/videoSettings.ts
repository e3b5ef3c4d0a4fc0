/*
 * Labels the video generation settings in Simplified Chinese: length, resolution, shape and audio.
 */
import type { Translation } from '@/i18n/copy';
import type { getVideoSettingsCopy } from '@/media/settings/videoSettings.copy';

export default {
  title: '视频设置',
  close: '关闭视频设置',
  duration: '时长',
  // The unit is added here, so the count is a bare number: 8 gives "8 秒".
  seconds: (count) => `${count} 秒`,
  resolution: '分辨率',
  fullHd: '全高清',
  nativeTier: '原生档位',
  ultraHd: '超高清',
  aspectRatio: '宽高比',
  generateAudio: '生成音频',
  includeAudio: '在视频中包含音频',
  // The time arrives with its unit, unlike the count above.
  estimatedTime: (time) => `预计生成时间：${time}`,
  generate: '生成视频',
  disabledByPolicy: '你的企业政策已禁用视频生成。',
} satisfies Translation<typeof getVideoSettingsCopy>;
