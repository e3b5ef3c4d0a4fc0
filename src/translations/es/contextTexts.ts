/*
 * Spanish texts for context failures and for ready-made instructions, keyed by the English source.
 */
import type { contextTexts } from '@/contexts/contextTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The capitals of TEMPLATES are part of the string, so the translation carries them too. In 'Add
 * instruction: {{p0}}' the token has to stay in the value, or the instruction would vanish from
 * the label.
 */
export default {
  'Failed to publish project': 'No se pudo publicar el proyecto',
  'Failed to reprocess document': 'No se pudo volver a procesar el documento',
  'Failed to delete context': 'No se pudo eliminar el contexto',
  'Failed to save output to context': 'No se pudo guardar el resultado en el contexto',
  'Failed to add chat to context': 'No se pudo añadir el chat al contexto',
  TEMPLATES: 'PLANTILLAS',
  'Define abbreviations': 'Definir abreviaturas',
  'Units & currency': 'Unidades y moneda',
  'Tone & audience': 'Tono y público',
  'Report every price in USD.': 'Indica todos los precios en USD.',
  'Write for a technical audience; keep sentences short.':
    'Escribe para un público técnico, con frases cortas.',
  'Add instruction: {{p0}}': 'Añadir instrucción: {{p0}}',
} satisfies Translation<typeof contextTexts>;
