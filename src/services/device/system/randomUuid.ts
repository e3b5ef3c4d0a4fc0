import { randomUUID } from 'expo-crypto';

/** A version-4 UUID in lower case, from the system's source of secure random numbers. */
export const randomUuid = () => randomUUID().toLowerCase();
