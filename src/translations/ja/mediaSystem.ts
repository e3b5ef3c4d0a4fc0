/*
 * Provides Japanese text for video and audio controls, service health alerts and the required app
 * update. Values in the alerts are marked with single-brace tokens inside plain strings.
 */
import type { MediaSystemCopy } from '@/media/mediaSystem.copy';

/**
 * {count} and {message} must stay exactly as written, with one pair of braces, unlike the {{p0}}
 * style used elsewhere. A count of 2 turns down into 2件が停止中.
 */
export default {
  video: {
    pause: '動画を一時停止',
    play: '動画を再生',
    unmute: '動画のミュートを解除',
    mute: '動画をミュート',
  },
  audio: { failedToLoad: '音声を読み込めませんでした', response: '音声の回答' },
  serviceHealth: {
    featuresAffected: '{count}件の機能に影響',
    someFeaturesMayHaveIssues: '一部の機能で問題が発生している可能性があります',
    down: '{count}件が停止中',
    degraded: '{count}件が不安定',
    more: '詳細',
    less: '閉じる',
    unavailable: '利用不可',
    slower: '遅延',
    dismissAlert: 'お知らせを閉じる',
    alertLabel: 'サービス状況のお知らせ：{message}',
  },
  update: {
    required: 'アップデートが必要です',
    description: 'Marrowtideの新しいバージョンがあります。続けるにはアプリをアップデートしてください。',
    updateApp: 'アプリをアップデート',
  },
} satisfies MediaSystemCopy;
