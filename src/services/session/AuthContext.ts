import type { User } from '@supabase/supabase-js';
import { createContext } from 'react';
import type { AuthSession } from './session';

export type AuthState = {
  user: User | null;
  session: AuthSession | null;
  /** True until the session from the last run of the app has been read. */
  isLoading: boolean;
  isAuthenticated: boolean;
  /** Signs the user out on all their devices, or only on this one if the service can't be reached. */
  signOut: () => Promise<void>;
  signOutCurrentDevice: () => Promise<void>;
  refreshAuth: () => Promise<void>;
};

export const AuthContext = createContext<AuthState | null>(null);
