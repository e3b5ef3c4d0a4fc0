/*
 * Brazilian Portuguese texts for the brand kit screen, from the empty state and creation through
 * to the summaries and deletion. Names and counts enter through double-brace tokens left inside
 * plain strings.
 */
import type { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Count texts put the number after a colon, so "Cores definidas: 1" and "Cores definidas: 4" both
 * read correctly without a plural choice. The total of 5 in slotsFilled is written into the
 * sentence and does not follow a change elsewhere.
 */
export default {
  title: 'Kit de marca',
  loadFailed: 'Não foi possível carregar o kit de marca',
  emptyTitle: 'Ainda não há kit de marca',
  emptyBody: 'Adicione logos, cores, fontes e uma voz para a IA seguir.',
  create: 'Criar kit de marca',
  defaultName: 'Marca de {{name}}',
  createFailed: 'Não foi possível criar o kit de marca',
  updateFailed: 'Não foi possível atualizar o kit de marca',
  deleteQuestion: 'Excluir este kit de marca?',
  deleteBody: 'Os logos e as configurações dele serão perdidos para sempre.',
  delete: 'Excluir',
  deleteFailed: 'Não foi possível excluir o kit de marca',
  primaryLogo: 'Logo principal',
  overviewApplyHelp: 'Usa seus logos e cores.',
  identitySummary: 'Nome e descrição',
  slotsFilled: 'Adicionados: {{count}} de 5',
  noColors: 'Ainda não há cores',
  colorsConfigured: 'Cores definidas: {{count}}',
  typographySummary: 'Fontes de títulos e corpo',
  noTone: 'Ainda não há tom',
  toneTraits: 'Traços do tom: {{count}}',
  deleteBrandKit: 'Excluir kit de marca',
} satisfies Translation<typeof getBrandKitScreenCopy>;
