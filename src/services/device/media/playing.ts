/** How to pause each sound and each video that is there. */
const players = new Set<() => void>();

/** Returns how to strike it off again. */
export function notePlayer(pause: () => void) {
  players.add(pause);
  return () => {
    players.delete(pause);
  };
}

/** For whoever opens the microphone, which would hear them. */
export function silencePlayers() {
  for (const pause of players) pause();
}
