/*
 * Brazilian Portuguese texts for charts, diagrams and collapsible content in rendered Markdown,
 * keyed by the English text.
 */
import type { Translation } from '@/i18n/copy';
import type { markdownTexts } from '@/markdown/markdownTexts.copy';

/**
 * With p0 as 20 and p1 as 340, the line counter reads "Mostrando 20 de 340 linhas".
 */
export default {
  Series: 'Série',
  'Show data': 'Mostrar dados',
  'Hide data': 'Ocultar dados',
  'Preparing chart…': 'Preparando o gráfico…',
  'Preparing diagram…': 'Preparando o diagrama…',
  Diagram: 'Diagrama',
  'Showing {{p0}} of {{p1}} lines': 'Mostrando {{p0}} de {{p1}} linhas',
  Expand: 'Expandir',
  Collapse: 'Recolher',
} satisfies Translation<typeof markdownTexts>;
