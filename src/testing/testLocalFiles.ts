// For tests: replaces `services/device/files/localFiles`. Picked files have `blob:` URLs, and stay where they are.

export const writeCacheFile = async (_place: object, { copyOf }: { copyOf: string }) => ({ uri: copyOf });
export const keepFile = async (uri: string) => uri;
export const deleteFile = async () => {};
