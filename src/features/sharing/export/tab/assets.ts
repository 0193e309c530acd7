import { Inter_400Regular } from '@expo-google-fonts/inter/400Regular';
import { Inter_500Medium } from '@expo-google-fonts/inter/500Medium';
import { Inter_700Bold } from '@expo-google-fonts/inter/700Bold';
import { readAppAsset } from '@/platform/app-assets';
import type { SurfaceFonts } from '@/platform/drawing-surface';

const logo: number = require('../../../../../assets/logo.png');

export async function readFonts(): Promise<SurfaceFonts> {
  const faces = [Inter_400Regular, Inter_500Medium, Inter_700Bold];
  const [regular, medium, bold] = await Promise.all(faces.map(readAppAsset));
  return { 400: regular ?? '', 500: medium ?? '', 700: bold ?? '' };
}

/** The logo as an address that holds the picture itself. */
export const pdfLogoDataUri = async (): Promise<string> =>
  `data:image/png;base64,${await readAppAsset(logo)}`;
