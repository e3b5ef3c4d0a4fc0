/** Whether any text on the screen can be selected as it is. */
export const selectsAnyText = false;
