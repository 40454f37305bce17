import { withAccount } from '@/auth/withAccount';
import { DailyGuidanceScreen } from '@/home/daily/DailyGuidanceScreen';

export default withAccount(DailyGuidanceScreen);
