import { options } from '@/core/options'
import { httpScheme } from '@/platform/url'

/** The address of a picture that the content service names in full, by its path or by its name alone. */
export function resolveImageUrl(image = ''): string {
  if (!image || /^https?:\/\//i.test(image)) return image
  if (image.startsWith('/'))
    return (options.endpoints.cdn || `${httpScheme(options.domain)}://${options.domain}`) + image
  return `${options.amazonS3Url}/${image}`
}
