import { TextField, type TextFieldProps } from './TextField';

export function PhoneField(field: TextFieldProps) {
  return (
    <TextField
      phone
      accessibilityLabel={field.label ?? '手机号'}
      placeholder="请输入手机号"
      autoComplete="tel-national"
      {...field}
    />
  );
}
