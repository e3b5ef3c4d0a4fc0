import { randomUUID } from 'expo-crypto';

/** Returns a version-4 UUID in lower case, made from secure random numbers. */
export const randomUuid = () => randomUUID().toLowerCase();
