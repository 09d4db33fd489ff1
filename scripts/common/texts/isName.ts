/** No blanks, no markup, nothing invisible and no towers of accents. */
export const isName = (name: string, longest: number) => {
  const length = [...name].length
  return length > 0 && length <= longest && !/[\s\u2800<>{}\p{C}\p{Default_Ignorable_Code_Point}]|\p{M}{3}/u.test(name)
}
