/*
 * Maps English texts for rendered charts, diagrams and long blocks to Spanish, keyed by the
 * English wording.
 */
import type { Translation } from '@/i18n/copy';
import type { markdownTexts } from '@/markdown/markdownTexts.copy';

/**
 * The line count has two markers whose order carries meaning: with 20 and 300 it reads "Se
 * muestran 20 de 300 líneas".
 */
export default {
  Series: 'Serie',
  'Show data': 'Mostrar datos',
  'Hide data': 'Ocultar datos',
  'Preparing chart…': 'Preparando el gráfico…',
  'Preparing diagram…': 'Preparando el diagrama…',
  Diagram: 'Diagrama',
  'Showing {{p0}} of {{p1}} lines': 'Se muestran {{p0}} de {{p1}} líneas',
  Expand: 'Desplegar',
  Collapse: 'Contraer',
} satisfies Translation<typeof markdownTexts>;
