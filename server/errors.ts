/** The codes of the error table that this server answers with; the table holds their texts. */
export const errors = {
  serverFault: 1000,
  tooOften: 1008,
  notOpen: 1009,
  badRequest: 1010,

  wrongSmsCode: 3008,
  loginAgain: 3009,
  noAccount: 3013,
  wrongPassword: 3014,
  phoneTaken: 3020,
  wrongBindCode: 3022,
  unknownLoginType: 3024,
  needsBinding: 3025,
  nameTaken: 3026,
  nameTooShort: 3028,
  badName: 3030,
  badPhone: 3032,
  badIdNumber: 3103,
  smsTooOften: 3122,

  notAuthenticated: 4004,
  otherLogin: 4050,
  loggedOut: 4051,
  minor: 4052,
} as const
