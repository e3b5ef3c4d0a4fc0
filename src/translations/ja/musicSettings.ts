/*
 * Builds the Japanese hint for music generation prompts, with a separate function for the length
 * limit.
 */
import type { Translation } from '@/i18n/copy';
import type { getMusicSettingsCopy } from '@/media/settings/musicSettings.copy';

export default {
  // Returns a parenthesised fragment that fits directly after 長さ in the hint: 30 gives
  // （このモデルでは最長約30秒）.
  limit: (seconds) => `（このモデルでは最長約${seconds}秒）`,
  // The [Verse] and [Chorus] tags stay in English because the user types them literally.
  hint: (limit) =>
    `長さ${limit}、テンポ、キー、ジャンル、ボーカルの有無はプロンプトで指定します（例：「明るいローファイのインストループ、90 BPM」）。Lyriaにはこれらの専用パラメータはなく、MP3が出力されます。特定の歌詞を歌わせるには、[Verse] / [Chorus]タグの下に書いてください。実在の曲、アーティスト、バンドの名前はGoogleに拒否されるため、入れないでください。`,
  generate: '音楽を生成',
  disabledByPolicy: '組織のポリシーにより、音楽生成は無効になっています。',
} satisfies Translation<typeof getMusicSettingsCopy>;
