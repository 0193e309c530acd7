export {
  clearAuth,
  currentSession,
  endSession,
  getRefreshToken,
  getToken,
  getUser,
  saveAuth,
  saveAuthUser,
  subscribeSignIns,
} from './current';
export { ensureFreshToken, refreshSession } from './refresh';
export {
  clearRememberedUser,
  getRememberedUser,
  type RememberedUser,
  saveRememberedUser,
} from './remembered-user';
export { type Session, SessionEnded } from './session';
