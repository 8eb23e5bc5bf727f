export function build(
  target: 'web' | 'sandbox' | 'android' | 'ios',
  options?: { quiet?: boolean },
): Promise<{ folder: string; fresh: boolean }>
