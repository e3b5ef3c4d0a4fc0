/*
 * Words video and audio controls, service health alerts and the required update in Simplified
 * Chinese.
 */
import type { MediaSystemCopy } from '@/media/mediaSystem.copy';

/**
 * Placeholders here are names in single braces, {count} and {message}, not the {{p0}} form of the
 * sentence-keyed files; keep them unchanged.
 */
export default {
  video: { pause: '暂停视频', play: '播放视频', unmute: '取消视频静音', mute: '将视频静音' },
  audio: { failedToLoad: '音频加载失败', response: '语音回复' },
  serviceHealth: {
    featuresAffected: '{count} 项功能受影响',
    someFeaturesMayHaveIssues: '部分功能可能出现问题',
    down: '{count} 项中断',
    degraded: '{count} 项性能下降',
    more: '更多',
    less: '收起',
    unavailable: '不可用',
    slower: '变慢',
    dismissAlert: '关闭提醒',
    alertLabel: '服务状态提醒：{message}',
  },
  update: {
    required: '需要更新',
    description: 'Marrowtide 有新版本，请更新应用以继续使用。',
    updateApp: '更新应用',
  },
} satisfies MediaSystemCopy;
