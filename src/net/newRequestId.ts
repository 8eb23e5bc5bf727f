/** By it the server tells a request that a browser has sent twice from an equal one of another tab or device. */
export const newRequestId = () => Date.now().toString(36) + Math.random().toString(36).slice(2)
