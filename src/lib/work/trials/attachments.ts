import { attachmentFileName, type PickedImage } from '@/lib/work/kit/attachments';

export const MAX_TRIAL_ATTACHMENTS = 10;
const MAX_MB = 5;

/** Throws for a picture that may not be uploaded. */
export const trialImageName = (image: PickedImage) => attachmentFileName(image, MAX_MB, { stem: 'trial' });
