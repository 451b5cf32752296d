/** The fields that the signed-out forms share; each form adds its own texts and checks. */
export const EMAIL = {
  name: 'email',
  icon: 'mail',
  keyboardType: 'email-address',
  autoCapitalize: 'none',
  autoComplete: 'email',
} as const;

export const PASSWORD = {
  name: 'password',
  icon: 'lock-closed',
  secureTextEntry: true,
  autoCapitalize: 'none',
} as const;
