import { Platform } from 'react-native';
import { device } from './device';

type Settings = { category: string; mode: string; options: string[] };

const isIos = Platform.OS === 'ios';

/** A microphone that needs the session to hear something. It has `revive` if its package restarts it by itself. */
type Listener = { cut: () => void; revive?: () => void };

/**
 * Simulates the audio session of an iPhone. There is only one, which each package sets up as if no other package used
 * it. Android has none: an app only requests the audio focus while it plays.
 */
export const audioSession = {
  settings: { category: 'soloAmbient', mode: 'default', options: [] } as Settings,
  isActive: false,
  /** What has happened to the music that the user was playing when the app opened. */
  music: 'plays' as 'plays' | 'is turned down' | 'has stopped',
  /** Only on Android: whether calls use the loudspeaker, even if headphones are connected. */
  speakerphone: false,
  /** The open microphones. */
  listeners: new Set<Listener>(),

  /**
   * Whether the app observes interruptions through react-native-audio-api. If so, it has to restart the microphone
   * itself.
   */
  isObserved: false,

  /**
   * Simulates a phone call, an alarm or Siri, from its beginning to its end. On Android, the microphone only records
   * silence meanwhile.
   */
  interrupt() {
    const cut = isIos ? [...audioSession.listeners] : [];
    for (const listener of cut) listener.cut();
    device.events.emit('interruption', { type: 'began', shouldResume: false });
    if (!audioSession.isObserved) for (const listener of cut) listener.revive?.();
    device.events.emit('interruption', { type: 'ended', shouldResume: true });
  },

  set(settings: Settings) {
    if (!isIos) return;
    audioSession.settings = settings;
    if (audioSession.isActive) audioSession.coverMusic();
  },
  setActive(isActive: boolean) {
    if (!isIos) return;
    if (!isActive) {
      for (const listener of audioSession.listeners) listener.cut();
      audioSession.listeners.clear();
    }
    audioSession.isActive = isActive;
    if (isActive) audioSession.coverMusic();
    else audioSession.music = 'plays';
  },

  /** Turns down or stops the user's music. Once stopped, it only resumes when the session ends. */
  coverMusic() {
    const { options } = audioSession.settings;
    if (options.includes('mixWithOthers') || audioSession.music === 'has stopped') return;
    audioSession.music = options.includes('duckOthers') ? 'is turned down' : 'has stopped';
  },
};
