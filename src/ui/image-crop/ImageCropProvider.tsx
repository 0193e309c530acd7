import { createContext, type ReactNode, useContext, useRef, useState } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import type { PickedImage, PickOptions } from '@/platform/pictures/image-picker';
import { Modal } from '../modal';
import { CropScreen } from './CropScreen';
import { type CropImage, pickImages } from './pick-images';

type Request = { id: number; asset: PickedImage; finish: (result: PickedImage | null) => void };

const ImageCropContext = createContext<CropImage | null>(null);

/** Shows the crop screen over the app whenever one of the `children` asks for a crop. */
export function ImageCropProvider({ children }: { children: ReactNode }) {
  // The request stays drawn while the modal fades out.
  const [request, setRequest] = useState<Request | null>(null);
  const [open, setOpen] = useState(false);
  const pending = useRef<Request | null>(null);
  const lastId = useRef(0);

  const crop: CropImage = async (asset) => {
    if (!asset?.uri) return null;
    pending.current?.finish(null);
    return new Promise((resolve) => {
      lastId.current += 1;
      const next: Request = {
        id: lastId.current,
        asset,
        finish: (result) => {
          // An answer that comes after the user went back is dropped.
          if (pending.current !== next) return;
          pending.current = null;
          setOpen(false);
          resolve(result);
        },
      };
      pending.current = next;
      setRequest(next);
      setOpen(true);
    });
  };

  return (
    <ImageCropContext value={crop}>
      {children}
      <Modal visible={open} animationType="fade" onRequestClose={() => request?.finish(null)}>
        <GestureHandlerRootView style={{ flex: 1 }}>
          {request && (
            <CropScreen
              key={request.id}
              asset={request.asset}
              onCancel={() => request.finish(null)}
              onDone={request.finish}
            />
          )}
        </GestureHandlerRootView>
      </Modal>
    </ImageCropContext>
  );
}

/** The crop step alone, for a photo that isn't from the gallery; null outside the provider. */
export const useImageCrop = (): CropImage | null => useContext(ImageCropContext);

export function usePickImages() {
  const crop = useImageCrop();
  if (!crop) throw new Error('usePickImages must be used inside ImageCropProvider');
  return (options: PickOptions & { limit?: number } = {}) => pickImages(options, crop);
}
