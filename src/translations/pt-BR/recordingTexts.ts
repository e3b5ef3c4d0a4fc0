/*
 * Brazilian Portuguese texts for recording a meeting, keyed by the English sentence: microphone
 * permission, the state before and during recording, pausing, saving, and recordings whose meeting
 * no longer exists. Values with {{p0}} are filled in by the reader of the map.
 */
import type { Translation } from '@/i18n/copy';
import type { recordingTexts } from '@/meetings/recording/recordingTexts.copy';

/**
 * Some entries are fragments meant to surround a value shown separately: "Grava até" comes before
 * a number and "minutos, depois para e salva sozinho." after it, so neither can be reworded alone
 * without breaking the sentence. The two messages about kept recordings use p0 differently: the
 * first quotes a title, the second takes a count, as in "3 gravações". The paused notice tells the
 * user to tap "Retomar", which must stay equal to the translation of Resume. Curly quotes and
 * apostrophes in the keys are part of the property names.
 */
export default {
  'Microphone Permission': 'Permissão do microfone',
  'Microphone access is required to record audio.': 'É preciso acesso ao microfone para gravar áudio.',
  'Open Settings': 'Abrir Configurações',
  'Recording kept on this device': 'Gravação mantida neste dispositivo',
  '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.':
    'Não foi possível terminar de salvar “{{p0}}” porque a reunião não existe mais. O áudio continua aqui e não haverá novas tentativas.',
  '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.':
    'Não foi possível terminar de salvar {{p0}} gravações porque as reuniões não existem mais. O áudio continua aqui e não haverá novas tentativas.',
  'Summary ready · tap to open': 'Resumo pronto · toque para abrir',
  'Device microphone': 'Microfone do dispositivo',
  'Your level appears here once recording starts': 'Seu nível aparece aqui quando a gravação começar',
  'Records up to': 'Grava até',
  'minutes, then stops and saves on its own.': 'minutos, depois para e salva sozinho.',
  'WHEN YOU STOP': 'QUANDO VOCÊ PARAR',
  'A transcript with every speaker separated': 'Uma transcrição com cada falante separado',
  'A summary and the action items people agreed to': 'Um resumo e as tarefas combinadas',
  'Saved straight to Meetings — nothing to file': 'Salvo direto em Reuniões, sem nada para arquivar',
  'In Expo Go, leaving the app stops the recording. What was captured until then stays saved.':
    'No Expo Go, sair do app interrompe a gravação. O que foi captado até então fica salvo.',
  'Saved on this phone as you go. In Expo Go, recording stops when you leave the app; whatever was captured stays.':
    'Salvo neste celular enquanto você grava. No Expo Go, a gravação para quando você sai do app; o que foi captado permanece.',
  Saving: 'Salvando',
  Paused: 'Em pausa',
  Recording: 'Gravando',
  'Started {{p0}}': 'Início: {{p0}}',
  'left of your': 'restantes dos seus',
  Pause: 'Pausar',
  Resume: 'Retomar',
  'Pause recording': 'Pausar a gravação',
  'Resume recording': 'Retomar a gravação',
  'Reopens the microphone and continues this meeting.': 'Reabre o microfone e continua esta reunião.',
  'Closes and saves the current segment. Time paused is not counted.':
    'Fecha e salva o segmento atual. O tempo em pausa não conta.',
  'Saving final segments…': 'Salvando os últimos segmentos…',
  'Stop & save': 'Parar e salvar',
  'Paused — everything up to this point is already saved and uploading. Nothing is being recorded until you tap Resume.':
    'Em pausa: tudo até aqui já está salvo e sendo enviado. Nada é gravado até você tocar em Retomar.',
} satisfies Translation<typeof recordingTexts>;
