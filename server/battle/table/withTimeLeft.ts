interface Timed {
  wait_time?: number | object
  wait_data?: object
}

/** A question that is shown again gives only the time that is left of it. */
export function withTimeLeft(message: Timed, seconds: number): object {
  const { wait_time, wait_data } = message
  if (wait_data) return { ...message, wait_data: { wait_time: seconds } }
  if (typeof wait_time === 'number') return { ...message, wait_time: seconds }
  return wait_time ? { ...message, wait_time: { wait_time: seconds } } : message
}
