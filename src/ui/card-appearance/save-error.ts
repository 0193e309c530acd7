import type { TFunction } from 'i18next';
import { userErrorMessage } from '../feedback';

type Failure = { savedLocally?: boolean; forbidden?: boolean; message?: string } | null | undefined;

/** Says why an appearance wasn't saved, or that it waits on the device. */
export function saveErrorText(failure: Failure, t: TFunction): string {
  if (failure?.savedLocally) return t('projectCardAppearance.errors.savedLocally');
  if (failure?.forbidden) return t('projectCardAppearance.errors.forbidden');
  return userErrorMessage(failure, t('projectCardAppearance.errors.save'));
}
