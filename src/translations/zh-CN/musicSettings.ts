/*
 * Explains in Simplified Chinese how a prompt steers music generation.
 */
import type { Translation } from '@/i18n/copy';
import type { getMusicSettingsCopy } from '@/media/settings/musicSettings.copy';

export default {
  limit: (seconds) => `（此模型最长约 ${seconds} 秒）`,
  // The text from limit brings its own brackets, so hint(limit(30)) begins "时长（此模型最长约 30 秒）、速度".
  hint: (limit) =>
    `时长${limit}、速度、调性、曲风以及纯音乐还是人声，都通过提示词控制（例如“欢快的 lo-fi 纯音乐循环，90 BPM”）。Lyria 没有对应的结构化参数，它会返回 MP3。如需演唱指定歌词，请将其放在 [Verse] / [Chorus] 标签下。不要提及真实的歌曲、歌手或乐队，Google 会拒绝此类请求。`,
  generate: '生成音乐',
  disabledByPolicy: '你的企业政策已禁用音乐生成。',
} satisfies Translation<typeof getMusicSettingsCopy>;
