export {
  clearAuth,
  currentSession,
  endSession,
  forgetStoredSignIn,
  getRefreshToken,
  getToken,
  getUser,
  saveAuth,
  saveAuthUser,
  subscribeSignIns,
} from './current';
export { perSignIn } from './per-sign-in';
export { ensureFreshToken, refreshSession } from './refresh';
export {
  clearRememberedUser,
  getRememberedUser,
  type RememberedUser,
  saveRememberedUser,
} from './remembered-user';
export { deleteFormerUser, readFormerUser } from './secure-values';
export { type Session, SessionEnded } from './session';
