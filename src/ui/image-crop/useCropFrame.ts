import { useEffect, useLayoutEffect, useState } from 'react';
import { type SharedValue, useSharedValue } from 'react-native-reanimated';
import { measureImage } from '@/platform/pictures/image-editor';
import type { PickedImage } from '@/platform/pictures/image-picker';
import { type Edges, fitImage, type ImageFrame, type Size, seenSize } from './crop-geometry';

type CropFrame = {
  image: Size | null;
  frame: ImageFrame | null;
  box: SharedValue<Edges>;
  setStage: (size: Size) => void;
};

/** Measures the image and fits it into the stage. A new stage size resets the crop box. */
export function useCropFrame(asset: PickedImage, onUnreadable: () => void): CropFrame {
  const [stage, setStage] = useState<Size | null>(null);
  const [image, setImage] = useState<Size | null>(null);
  const box = useSharedValue<Edges>({ left: 0, top: 0, right: 0, bottom: 0 });

  // biome-ignore lint/correctness/useExhaustiveDependencies: the image is measured once for each screen
  useEffect(() => {
    const use = (measured: Size | null) => {
      const size = seenSize(asset, measured);
      if (size) setImage(size);
      else onUnreadable();
    };
    measureImage(asset.uri).then(use, () => use(null));
  }, []);

  const frame = stage && image && fitImage(stage, image);
  useLayoutEffect(() => {
    if (!stage || !image) return;
    const { left, top, right, bottom } = fitImage(stage, image);
    box.set({ left, top, right, bottom });
  }, [stage, image, box]);

  return { image, frame, box, setStage };
}
