export const spacing = { xs: 4, sm: 8, md: 12, lg: 16, xl: 24 } as const;

export const radius = { sm: 8, md: 12, lg: 16, xl: 20 } as const;

export const HEADER_ICON_SIZE = 20;

/** The measures of raised surfaces and of the small action buttons. */
export const componentTokens = {
  surfaceRadius: 16,
  surfaceShadowOffset: { width: 0, height: 2 },
  surfaceShadowOpacity: 0.06,
  surfaceShadowRadius: 7,
  surfaceElevation: 2,
  actionSize: 32,
  actionRadius: 12,
} as const;

/** Font roles and the faces that the root layout loads under these names. */
export const fonts = {
  regular: 'Inter_400Regular',
  medium: 'Inter_500Medium',
  semibold: 'Inter_600SemiBold',
  bold: 'Inter_700Bold',
  extrabold: 'Inter_800ExtraBold',
  brandStrong: 'Outfit_600SemiBold',
  brandSoft: 'Outfit_400Regular',
} as const;
