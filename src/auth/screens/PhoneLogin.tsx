import { SignInForm } from './SignInForm';

export default function PhoneLogin() {
  return <SignInForm type="phone" />;
}
