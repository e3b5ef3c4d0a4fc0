/** Where the local service answers when no hosted one is configured. Reach it from a phone with `adb reverse`. */
export const localServiceOrigin = () => 'http://127.0.0.1:4100';
