/*
 * Labels the video generation settings in Brazilian Portuguese, mixing fixed strings with two
 * functions that place a value inside a sentence.
 */
import type { Translation } from '@/i18n/copy';
import type { getVideoSettingsCopy } from '@/media/settings/videoSettings.copy';

export default {
  title: 'Configurações de vídeo',
  close: 'Fechar as configurações de vídeo',
  duration: 'Duração',
  // The number goes in unformatted before a fixed noun, so 8 gives "8 segundos".
  seconds: (count) => `${count} segundos`,
  resolution: 'Resolução',
  fullHd: 'Full HD',
  nativeTier: 'Nível nativo',
  ultraHd: 'Ultra HD',
  aspectRatio: 'Proporção',
  generateAudio: 'Gerar áudio',
  includeAudio: 'Incluir áudio no vídeo',
  estimatedTime: (time) => `Tempo estimado de geração: ${time}`,
  generate: 'Gerar vídeo',
  disabledByPolicy: 'A política da sua empresa desativou a geração de vídeos.',
} satisfies Translation<typeof getVideoSettingsCopy>;
