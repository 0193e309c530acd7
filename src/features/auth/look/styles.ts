import { StyleSheet } from 'react-native';
import { colors, fonts } from '@/ui/theme';

/** People sign in before the app knows their theme: these screens are always light. */
export const winterColors = colors;

const row = { flexDirection: 'row', alignItems: 'center' } as const;

const frame = StyleSheet.create({
  background: { flex: 1, backgroundColor: winterColors.bg },
  authBrandBar: { ...row, position: 'absolute', left: 24, gap: 9, pointerEvents: 'none' },
  brandIcon: {
    width: 32,
    height: 32,
    borderRadius: 10,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: winterColors.primaryDark,
  },
  brandLogo: { width: 46, height: 46 },
  brandName: { flexShrink: 1 },
  authContent: { flexGrow: 1, justifyContent: 'center', paddingHorizontal: 24 },
  gradient: { flex: 1 },
  glass: { width: '100%', maxWidth: 430, alignSelf: 'center' },
});

const fields = StyleSheet.create({
  welcomeSection: { marginBottom: 30 },
  title: {
    fontFamily: fonts.extrabold,
    fontSize: 32,
    lineHeight: 39,
    letterSpacing: -0.9,
    color: winterColors.text,
  },
  inputLabel: { marginBottom: 7, fontFamily: fonts.bold, fontSize: 12, color: winterColors.text },
  input: {
    minHeight: 56,
    marginBottom: 18,
    paddingHorizontal: 16,
    borderRadius: 14,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: winterColors.border,
    backgroundColor: 'rgba(255,255,255,0.9)',
    fontFamily: fonts.medium,
    fontSize: 15,
    color: winterColors.text,
    shadowColor: winterColors.primaryDark,
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 0.05,
    shadowRadius: 6,
  },
  passwordField: { justifyContent: 'center' },
  passwordInput: { paddingRight: 54 },
  passwordToggle: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 52,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
  },
  errorBox: {
    ...row,
    gap: 8,
    marginBottom: 14,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderRadius: 10,
    backgroundColor: 'rgba(220,38,38,0.06)',
  },
  error: { flex: 1, fontFamily: fonts.semibold, fontSize: 12, lineHeight: 17, color: winterColors.danger },
});

const fill = { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 } as const;

const actions = StyleSheet.create({
  buttonWrapper: { width: '100%' },
  buttonGlowWrapper: { padding: 3, margin: -3, borderRadius: 17, overflow: 'hidden' },
  glowRotator: { position: 'absolute' },
  glowGradient: { flex: 1 },
  button: { minHeight: 56, borderRadius: 14, overflow: 'hidden', justifyContent: 'center' },
  buttonBackgroundFill: fill,
  buttonContent: { ...row, justifyContent: 'center', gap: 8, paddingHorizontal: 16, paddingVertical: 12 },
  buttonText: {
    flexShrink: 1,
    fontFamily: fonts.extrabold,
    fontSize: 15,
    color: '#FFFFFF',
    textAlign: 'center',
  },
  switch: { marginTop: 25, alignItems: 'center' },
  switchText: {
    fontFamily: fonts.regular,
    fontSize: 14,
    lineHeight: 21,
    color: winterColors.muted,
    textAlign: 'center',
  },
  switchLink: { fontFamily: fonts.extrabold, fontSize: 14, color: winterColors.primaryDark },
});

export const AuthScreenStyles = { ...frame, ...fields, ...actions };
