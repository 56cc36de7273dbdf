import { PasswordForm } from '@/components/session/PasswordForm';
import { SignedIn } from '@/components/session/SignedIn';
import { AppHeader, LoadFace, Screen } from '@/components/ui';
import { passwordEntryLabel } from '@/lib/session/passwordRules';
import { useHasPassword } from '@/lib/session/useHasPassword';

export default function PasswordScreen() {
  const load = useHasPassword();
  return (
    <Screen scroll header={<AppHeader back title={passwordEntryLabel(load.data)} />}>
      <SignedIn>
        {({ phone }) => (
          <LoadFace load={load}>
            {(hasPassword) => <PasswordForm hasPassword={hasPassword} phone={phone} />}
          </LoadFace>
        )}
      </SignedIn>
    </Screen>
  );
}
