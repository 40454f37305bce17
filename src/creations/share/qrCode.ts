import { logFailure } from '@/core/logs/logFailure';
import { withinTime } from '@/core/util/withinTime';
import { packagedPicture } from '@/platform/packagedPicture';
import { AI_ICONS } from '@/ui/theme/Images';

const WAIT_MS = 960;
let reading: Promise<string> | undefined;

/** The code that leads to the app, as a data address; "" when it doesn't come in time. */
export async function qrCodeDataUri(): Promise<string> {
  reading ??= packagedPicture(AI_ICONS.QUILMAR_QRCODE);
  try {
    return await withinTime(WAIT_MS, reading);
  } catch (error) {
    reading = undefined;
    logFailure('share qr code data uri load failed:', error, 'warn');
    return '';
  }
}
