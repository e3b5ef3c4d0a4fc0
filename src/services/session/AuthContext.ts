import type { User } from '@supabase/supabase-js';
import { createContext } from 'react';
import type { AuthSession } from './session';

export type AuthState = {
  user: User | null;
  session: AuthSession | null;
  /** Until the session of the last run has been read. */
  isLoading: boolean;
  isAuthenticated: boolean;
  /** On all devices of the user. */
  signOut: () => Promise<void>;
  signOutCurrentDevice: () => Promise<void>;
  refreshAuth: () => Promise<void>;
};

export const AuthContext = createContext<AuthState | null>(null);
