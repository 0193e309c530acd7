import type { SurfaceFonts } from '@/platform/drawing-surface';
import { readAppAsset } from '@/platform/files/app-assets';
import { fontFiles } from '@/ui/theme/font-files';

const logo: number = require('../../../../../assets/logo.png');

/** A font that can't be read is left out: the surface then uses the device's own. */
export async function readFonts(): Promise<SurfaceFonts> {
  const { Inter_400Regular, Inter_500Medium, Inter_700Bold } = fontFiles;
  const [regular, medium, bold] = await Promise.all(
    [Inter_400Regular, Inter_500Medium, Inter_700Bold].map((face) =>
      readAppAsset(face).catch(() => undefined),
    ),
  );
  return { 400: regular, 500: medium, 700: bold };
}

/** The logo as a data URI. Exports do without it if it can't be read. */
export async function pdfLogoDataUri(): Promise<string | undefined> {
  const content = await readAppAsset(logo).catch(() => undefined);
  return content && `data:image/png;base64,${content}`;
}
