import { Globals } from '@/base/Globals'
import type { BridgeMessage } from '@/core/wire/pageBridge'
import { saveFile } from '@/platform/files'
import { openOutside } from '@/platform/links/openOutside'
import { hostOf } from '@/platform/url'
import { showAlert } from '@/ui/overlays/showAlert'

type Download = Extract<BridgeMessage, { appBridge: 'file' }>

const tellFailure = () => showAlert('', Globals.translate('winLossStatement.downloadFailedMessage'))

/** Hands the customer a file of a page, such as a receipt. If the page can't read it, the browser gets its URL. */
export async function saveDownload({ url, name, type, data }: Download): Promise<void> {
  // A URL that the page has made itself leads nowhere outside of it.
  if (data === undefined) return hostOf(url) ? openOutside(url) : tellFailure()
  // The name is the page's, and must not lead to another folder.
  const safeName = name.replace(/[^\p{L}\p{N} ._()-]/gu, '_').replace(/^\.+/, '') || 'file'
  const bytes = Uint8Array.from(atob(data), (character) => character.charCodeAt(0))
  await saveFile({ name: safeName, type, bytes }).catch(tellFailure)
}
