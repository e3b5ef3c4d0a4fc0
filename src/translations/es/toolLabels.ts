/*
 * Spanish progress labels for tool activity, phrased as ongoing actions ('Leyendo', 'Ejecutando')
 * and looked up by identifier, not English text.
 */
import type { ToolLabelsCopy } from '@/marketplace/data/toolLabels.copy';

export default {
  readingPage: 'Leyendo una página web',
  findingActions: 'Buscando las acciones adecuadas',
  checkingAction: 'Comprobando cómo funciona la acción',
  checkingConnections: 'Comprobando las conexiones de las apps',
  runningActions: 'Ejecutando acciones',
  runningCode: 'Ejecutando código',
} satisfies ToolLabelsCopy;
