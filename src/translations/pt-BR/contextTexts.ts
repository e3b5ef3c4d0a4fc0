/*
 * Brazilian Portuguese versions of context error messages and instruction templates, looked up by
 * their English wording.
 */
import type { contextTexts } from '@/contexts/contextTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The template entries come as short names, such as "Units & currency", and full instruction
 * sentences, such as the one about USD prices. The token {{p0}} in the last entry must remain in
 * the value, or the instruction being added would vanish from the label.
 */
export default {
  'Failed to publish project': 'Não foi possível publicar o projeto',
  'Failed to reprocess document': 'Não foi possível reprocessar o documento',
  'Failed to delete context': 'Não foi possível excluir o contexto',
  'Failed to save output to context': 'Não foi possível salvar o resultado no contexto',
  'Failed to add chat to context': 'Não foi possível adicionar o chat ao contexto',
  TEMPLATES: 'EXEMPLOS',
  'Define abbreviations': 'Definir abreviações',
  'Units & currency': 'Unidades e moeda',
  'Tone & audience': 'Tom e público',
  'Report every price in USD.': 'Informe todos os preços em USD.',
  'Write for a technical audience; keep sentences short.':
    'Escreva para um público técnico, com frases curtas.',
  'Add instruction: {{p0}}': 'Adicionar instrução: {{p0}}',
} satisfies Translation<typeof contextTexts>;
