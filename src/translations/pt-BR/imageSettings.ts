/*
 * Brazilian Portuguese texts for the image generation settings: proportions, resolution and
 * quality.
 */
import type { Translation } from '@/i18n/copy';
import type { getImageGenerationSettingsCopy } from '@/media/settings/imageSettings.copy';

/**
 * The same key can occur in separate groups: standard is both a proportion and a size, and high is
 * both a size and a quality level. Size and quality words are feminine, as in "Alta", to agree
 * with "Resolução" and "Qualidade".
 */
export default {
  title: 'Configurações de imagem',
  close: 'Fechar as configurações de imagem',
  aspectRatio: 'Proporção',
  resolution: 'Resolução',
  quality: 'Qualidade',
  auto: 'Automático',
  generateImage: 'Gerar imagem',
  enterpriseDisabled: 'A política da sua empresa desativou a geração de imagens.',
  aspect: {
    square: 'Quadrado',
    landscape: 'Paisagem',
    portrait: 'Retrato',
    standard: 'Padrão',
    photo: 'Foto',
    tallPhoto: 'Foto vertical',
    instagram: 'Instagram',
    print: 'Impressão',
    ultrawide: 'Ultralargo',
    wide: 'Largo',
  },
  size: { standard: 'Padrão', high: 'Alta', ultra: 'Ultra' },
  qualityLevel: { low: 'Baixa', medium: 'Média', high: 'Alta' },
} satisfies Translation<typeof getImageGenerationSettingsCopy>;
