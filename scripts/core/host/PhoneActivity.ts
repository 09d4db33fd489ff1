/** The phone app as the client reaches it: static methods by name and type signature. */
export interface PhoneActivity {
  call(method: string, signature: string, ...args: (string | number)[]): unknown
}
