/** The browser asks by itself when a page wants the camera. */
export async function requestCameraPermission(): Promise<void> {}
