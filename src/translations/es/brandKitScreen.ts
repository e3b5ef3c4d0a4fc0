/*
 * Spanish wording for the brand kit screen: its empty state, the failures of loading, creating,
 * updating and deleting, and the summary lines for logos, colours, typography and tone.
 */
import type { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Double-brace tokens are literal text here, so {{name}} and {{count}} must keep their spelling to
 * be filled in later. Counts follow a colon, as in 'Colores definidos: 1' and 'Colores definidos:
 * 4', which avoids separate singular and plural forms. The 5 in slotsFilled is fixed text.
 */
export default {
  title: 'Kit de marca',
  loadFailed: 'No se pudo cargar el kit de marca',
  emptyTitle: 'Aún no hay kit de marca',
  emptyBody: 'Añade logos, colores, tipografía y una voz para que la IA los siga.',
  create: 'Crear kit de marca',
  defaultName: 'Marca de {{name}}',
  createFailed: 'No se pudo crear el kit de marca',
  updateFailed: 'No se pudo actualizar el kit de marca',
  deleteQuestion: '¿Eliminar este kit de marca?',
  deleteBody: 'Sus logos y ajustes se perderán para siempre.',
  delete: 'Eliminar',
  deleteFailed: 'No se pudo eliminar el kit de marca',
  primaryLogo: 'Logo principal',
  overviewApplyHelp: 'Usa tus logos y colores.',
  identitySummary: 'Nombre y descripción',
  slotsFilled: 'Añadidos: {{count}} de 5',
  noColors: 'Aún no hay colores',
  colorsConfigured: 'Colores definidos: {{count}}',
  typographySummary: 'Tipografía de títulos y cuerpo',
  noTone: 'Aún no hay tono',
  toneTraits: 'Rasgos del tono: {{count}}',
  deleteBrandKit: 'Eliminar kit de marca',
} satisfies Translation<typeof getBrandKitScreenCopy>;
