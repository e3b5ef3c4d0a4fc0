/*
 * Spanish wording for the effort setting, which weighs model strength against speed and usage.
 */
import type { Translation } from '@/i18n/copy';
import type { getEffortCopy } from '@/models/effort/effort.copy';

/**
 * The notice titles repeat the names 'Calidad' and 'Equilibrado' from labels, so renaming a level
 * means editing both places. There are notices for quality and balanced but none for savings or
 * custom, while labels and hints cover all four levels.
 */
export default {
  title: 'Esfuerzo',
  subtitle: '¿Cuánto trabajo debe llevar cada respuesta?',
  labels: { savings: 'Ahorro', balanced: 'Equilibrado', quality: 'Calidad', custom: 'Personalizado' },
  hints: {
    savings: 'Modelos ligeros y rápidos, los que menos consumen',
    balanced: 'Modelos capaces para el día a día',
    quality: 'Los modelos más potentes, para las tareas más difíciles',
    custom: 'Los modelos que tú elijas',
  },
  notice: {
    quality: {
      title: 'El esfuerzo Calidad está activado',
      body: 'Responden los modelos más potentes. Tardan más y consumen más de tu cuota.',
    },
    balanced: {
      title: 'El esfuerzo Equilibrado está activado',
      body: 'Responden los modelos habituales, y uno más potente interviene cuando la tarea lo requiere.',
    },
    gotIt: 'Entendido',
    dismiss: 'Cerrar el aviso',
  },
  routes: { count: (count) => `${count} modelos` },
} satisfies Translation<typeof getEffortCopy>;
