/** No blanks, no markup and nothing invisible. */
export const isName = (name: string, longest: number) => {
  const length = [...name].length
  return length > 0 && length <= longest && !/[\s\u2800<>{}\p{C}\p{Default_Ignorable_Code_Point}]/u.test(name)
}
