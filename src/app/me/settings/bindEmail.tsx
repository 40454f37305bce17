import { BindEmailScreen } from '@/auth/account/BindScreen';
import { withAccount } from '@/auth/withAccount';

export default withAccount(BindEmailScreen);
