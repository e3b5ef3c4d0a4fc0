import { createContext } from 'react';
import { createStore } from '@/services/createStore';

/** Whether the screen around is the one that the user sees. Its sheets and windows come and go with it. */
export const ScreenOnTop = createContext(true);

/** How many layers within the app's windows shut off what lies below them. */
export const modalLayers = createStore(0);
