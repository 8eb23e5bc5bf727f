export function build(
  platform: 'web' | 'android' | 'ios',
  options?: { quiet?: boolean },
): Promise<{ folder: string; fresh: boolean }>
