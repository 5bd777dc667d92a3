/*
 * Gives the signed-in user, or the mock record while nobody is.
 */
import { mockUser, type UserProfile } from '../../model/people/user-profile';
import type { AppState } from '../state';

export const getUserOrMock = ({ auth }: Pick<AppState, 'auth'>): UserProfile =>
  auth.result?.user ?? mockUser;
