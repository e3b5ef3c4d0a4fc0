/** Whether Enter takes the focus out of a field of one line; undefined leaves it to the platform. */
export const enterLeavesField: boolean | undefined = undefined;
