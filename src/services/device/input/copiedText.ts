/** On phones a copied text has no looks. */
export const copyAsMeant = () => {};
