/*
 * German progress labels for tool activity, phrased as third-person verbs without a subject so
 * that each reads as a running status.
 */
import type { ToolLabelsCopy } from '@/marketplace/data/toolLabels.copy';

export default {
  readingPage: 'Liest eine Webseite',
  findingActions: 'Sucht die passenden Aktionen',
  checkingAction: 'Prüft, wie die Aktion funktioniert',
  checkingConnections: 'Prüft die App-Verbindungen',
  runningActions: 'Führt Aktionen aus',
  runningCode: 'Führt Code aus',
} satisfies ToolLabelsCopy;
