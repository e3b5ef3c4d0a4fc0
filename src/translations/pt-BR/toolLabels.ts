/*
 * Names the steps of tool activity in Brazilian Portuguese, phrased with gerunds such as Lendo and
 * Executando because they describe work in progress.
 */
import type { ToolLabelsCopy } from '@/marketplace/data/toolLabels.copy';

export default {
  readingPage: 'Lendo uma página da web',
  findingActions: 'Procurando as ações certas',
  checkingAction: 'Verificando como a ação funciona',
  checkingConnections: 'Verificando as conexões dos apps',
  runningActions: 'Executando ações',
  runningCode: 'Executando código',
} satisfies ToolLabelsCopy;
