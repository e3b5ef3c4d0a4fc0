const UUID = /^[\da-f]{8}-[\da-f]{4}-[\da-f]{4}-[\da-f]{4}-[\da-f]{12}$/i;

/** Whether the service can have a record of this id: it refuses to look for any other. */
export const isUuid = (id: string) => UUID.test(id);
