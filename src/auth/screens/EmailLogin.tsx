import { SignInForm } from './SignInForm';

export default function EmailLogin() {
  return <SignInForm type="email" />;
}
