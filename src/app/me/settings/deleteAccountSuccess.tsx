import DeleteAccountSuccessScreen from '@/auth/account/DeleteAccountSuccessScreen';
import { withAccount } from '@/auth/withAccount';

// A browser may load this screen only after the deletion has signed its user out.
export default withAccount(DeleteAccountSuccessScreen, { elsewhere: '/', isForLeavers: true });
