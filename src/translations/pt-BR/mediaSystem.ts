/*
 * Brazilian Portuguese copy for video and audio controls, service health alerts and a required app
 * update. The service texts carry single-brace tokens, {count} and {message}, as literal text to
 * be filled in by the reader; they are not template literals, so the tokens must survive
 * translation unchanged. A count of 3 put into featuresAffected reads "3 funções afetadas".
 */
import type { MediaSystemCopy } from '@/media/mediaSystem.copy';

export default {
  video: {
    pause: 'Pausar vídeo',
    play: 'Reproduzir vídeo',
    unmute: 'Ativar o som do vídeo',
    mute: 'Silenciar o vídeo',
  },
  audio: { failedToLoad: 'Não foi possível carregar o áudio', response: 'Resposta em áudio' },
  serviceHealth: {
    featuresAffected: '{count} funções afetadas',
    someFeaturesMayHaveIssues: 'Algumas funções podem estar com problemas',
    down: '{count} fora do ar',
    degraded: '{count} com instabilidade',
    more: 'Mais',
    less: 'Menos',
    unavailable: 'indisponível',
    slower: 'mais lento',
    dismissAlert: 'Dispensar o alerta',
    alertLabel: 'Alerta de status do serviço: {message}',
  },
  update: {
    required: 'Atualização necessária',
    description: 'Há uma nova versão do Marrowtide. Atualize o app para continuar.',
    updateApp: 'Atualizar o app',
  },
} satisfies MediaSystemCopy;
