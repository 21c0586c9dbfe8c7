/*
 * Turns an uploaded file and a chosen kind of check into a price. `read` sends the file's address
 * to the service and keeps the returned text as `thesis`, while `choosePlatform` sets the platform
 * and its version. A watcher on thesis and version then runs `askPrice`, which needs both and
 * returns false until they exist. The platforms start to load as soon as `useQuote` is called.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import { Lunwen } from '@/api'
import type { ThesisPlatform, ThesisVersion } from '@/api/lunwen'
import { countCharacters } from '@/api/lunwen'
import type { UploadedFile } from '@/api/upload'
import { useFetched } from '@/composables/useFetched'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

export interface Thesis extends UploadedFile {
  text: string
  characters: number
}

/** The kind of check, the document and the price. If the user changes the check or the document, the old price is removed. */
export function useQuote() {
  const offered = useFetched(() => $req.getData(Lunwen.GET_PLATFROM))
  const platform = shallowRef<ThesisPlatform>()
  const version = shallowRef<ThesisVersion>()
  const thesis = shallowRef<Thesis>()
  const isReading = ref(false)
  const price = useFetched((content: string, versionId: number) => $req.getData(Lunwen.CALC_PRICE, { content, versionId }))
  let lastFile: UploadedFile | undefined

  function choosePlatform(chosen?: ThesisPlatform) {
    platform.value = chosen
    version.value = chosen?.versions[0]
  }

  async function loadPlatforms() {
    // An empty list passes `undefined` on, which leaves both platform and version unset.
    if (await offered.load()) choosePlatform(offered.model.value![0])
  }

  async function read(file: UploadedFile) {
    lastFile = file
    isReading.value = true
    const { resultCode, resultMsg, model: text } = await $req.post(Lunwen.GET_PAPER_CXT, { fileUrl: file.accessUrl })
    // If `read` was called with another file in the meantime, this late reply is dropped.
    // `isReading` stays true, because the later call resets it.
    if (file !== lastFile) return

    isReading.value = false
    // The spread makes a new object, so the watcher asks for the price again even if the text is
    // the same.
    if (resultCode === 'SUCCESS' && typeof text === 'string') thesis.value = { ...file, text, characters: countCharacters(text) }
    else layer.info(resultMsg || '文档读取失败，请重新上传')
  }

  /** Loads the price. Returns true if it has arrived. */
  async function askPrice(): Promise<boolean> {
    price.clear()
    return !!thesis.value && !!version.value && price.load(thesis.value.text, version.value.id)
  }

  // With `sync`, `askPrice` clears the price within the assignment itself, so code right after it
  // cannot read the price of the earlier pair.
  watch([thesis, version], askPrice, { flush: 'sync', immediate: true })
  void loadPlatforms()

  return {
    platforms: computed(() => offered.model.value ?? []),
    platformStatus: offered.status,
    platform,
    version,
    thesis,
    isReading,
    /** The price in fen. */
    price: price.model,
    priceStatus: price.status,
    loadPlatforms,
    choosePlatform,
    read,
    askPrice,
  }
}
