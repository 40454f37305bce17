import DeleteAccountScreen from '@/auth/account/DeleteAccountScreen';
import { withAccount } from '@/auth/withAccount';

export default withAccount(DeleteAccountScreen);
