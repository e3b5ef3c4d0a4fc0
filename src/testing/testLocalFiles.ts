// For tests: stands in for `services/device/files/localFiles`. Picked files are `blob:` addresses, and stay where they are.

export const writeCacheFile = async (_place: object, { copyOf }: { copyOf: string }) => ({ uri: copyOf });
export const keepFile = async (uri: string) => uri;
export const deleteFile = async () => {};
