const UUID = /^[\da-f]{8}-[\da-f]{4}-[\da-f]{4}-[\da-f]{4}-[\da-f]{12}$/i;

/** Whether the service can have a record with this id. It refuses to look for anything but a UUID. */
export const isUuid = (id: string) => UUID.test(id);
