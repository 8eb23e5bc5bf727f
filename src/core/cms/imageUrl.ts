import { options } from '@/core/options'
import { httpScheme } from '@/platform/url'

/** The URL of an image that the CMS gives as a full URL, a path or a bare name. */
export function resolveImageUrl(image = ''): string {
  if (!image || /^https?:\/\//i.test(image)) return image
  if (image.startsWith('/'))
    return (options.endpoints.cdn || `${httpScheme(options.domain)}://${options.domain}`) + image
  return `${options.amazonS3Url}/${image}`
}
