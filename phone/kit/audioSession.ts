import { Platform } from 'react-native';
import { device } from './device';

type Settings = { category: string; mode: string; options: string[] };

const isIos = Platform.OS === 'ios';

/** What needs the session to hear something. `revive` is for one that its own package starts again. */
type Listener = { cut: () => void; revive?: () => void };

/**
 * The one audio session of an iPhone, which each package sets up as if it were alone. Android has none: there a
 * program only asks for the focus while it plays.
 */
export const audioSession = {
  settings: { category: 'soloAmbient', mode: 'default', options: [] } as Settings,
  isActive: false,
  /** What the user was listening to when the app came. */
  music: 'plays' as 'plays' | 'is turned down' | 'has stopped',
  /** On Android: the sound of calls then comes from the loudspeaker, whatever is plugged in. */
  speakerphone: false,
  /** Open microphones. */
  listeners: new Set<Listener>(),

  /** Whoever observes interruptions through react-native-audio-api has to start the sound again themselves. */
  isObserved: false,

  /** A phone call, an alarm or Siri comes, and goes again. On Android the microphone is only silent meanwhile. */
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

  /** A program that was stopped begins again only when the session has ended. */
  coverMusic() {
    const { options } = audioSession.settings;
    if (options.includes('mixWithOthers') || audioSession.music === 'has stopped') return;
    audioSession.music = options.includes('duckOthers') ? 'is turned down' : 'has stopped';
  },
};
