/*
 * Checks that the user is asked about a download only without Wi-Fi, and that the answer then
 * decides.
 */
import { expect, it, vi } from 'vitest'
import * as network from '@/shell/network'
import { mayDownload } from './mayDownload'

// The Wi-Fi row has the answer "cancel" and still allows the download, which shows that the dialog
// has no say there.
it.each([
  ['wifi', 'cancel', 0, true],
  ['4g', 'confirm', 1, true],
  ['4g', 'cancel', 1, false],
] as const)('over %s, with the answer "%s", asks %i times and then downloads: %s', async (type, answer, questions, isAllowed) => {
  vi.spyOn(network, 'networkType').mockResolvedValue(type)
  const ask = vi.fn().mockResolvedValue(answer)

  expect(await mayDownload({ ask } as never)).toBe(isAllowed)
  expect(ask).toHaveBeenCalledTimes(questions)
})
