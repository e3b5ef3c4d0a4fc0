/*
 * French labels for charts, diagrams and collapsible content inside rendered Markdown.
 */
import type { Translation } from '@/i18n/copy';
import type { markdownTexts } from '@/markdown/markdownTexts.copy';

/**
 * In the line count, {{p0}} is the visible part and {{p1}} the total: 20 and 300 give "20 lignes
 * affichées sur 300".
 */
export default {
  Series: 'Série',
  'Show data': 'Afficher les données',
  'Hide data': 'Masquer les données',
  'Preparing chart…': 'Préparation du graphique…',
  'Preparing diagram…': 'Préparation du diagramme…',
  Diagram: 'Diagramme',
  'Showing {{p0}} of {{p1}} lines': '{{p0}} lignes affichées sur {{p1}}',
  Expand: 'Développer',
  Collapse: 'Réduire',
} satisfies Translation<typeof markdownTexts>;
