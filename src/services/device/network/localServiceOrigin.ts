/**
 * The address of the local service, used if no hosted one is configured. Android phones reach it with `adb reverse`.
 */
export const localServiceOrigin = () => 'http://127.0.0.1:4100';
