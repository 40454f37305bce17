import SetPassword from '@/auth/screens/SetPassword';
import { withAccount } from '@/auth/withAccount';

export default withAccount(SetPassword, { elsewhere: '/(auth)/login' });
