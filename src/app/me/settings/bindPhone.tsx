import { BindPhoneScreen } from '@/auth/account/BindScreen';
import { withAccount } from '@/auth/withAccount';

export default withAccount(BindPhoneScreen);
