/*
 * Opens the speech panel from a host page, ends it in four ways, and checks the messages that the
 * host hears.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { bus, onBus } from '@/shell/bus'
import { panels } from '@/shell/handOver'
import { PAGE, PageLife } from '@/shell/page'
import subSpeech from './subSpeech.vue'

// A cancel sends an empty text, but silence and the back key send nothing.
it.each<[string, (page: PageLife) => void, string[]]>([
  ['spoken words', () => panels[0].answer('finished', '施工组织'), ['施工组织']],
  ['a tap on cancel', () => panels[0].answer('cancelled', ''), ['']],
  ['silence', () => panels[0].answer('finished', ' '), []],
  ['the back key', page => page.pressBack('key'), []],
])('after %s, closes the microphone and sends the right messages to its page', async (_, end, messages) => {
  const page = new PageLife('')
  const hear = vi.fn()
  const host = mount(defineComponent(() => {
    onBus('subViewSpeech', ({ msg }) => hear(msg))
    return () => h(subSpeech)
  }), { global: { provide: { [PAGE as symbol]: page } } })

  // The panel opens on this event. The flush lets it register in `panels` before `end` uses the
  // first entry.
  bus.emit('subViewSpeechShow')
  await flushPromises()
  end(page)
  await flushPromises()

  // However the panel ends, it must not stay registered.
  expect(panels).toHaveLength(0)
  expect(hear.mock.calls.flat()).toEqual(messages)
  host.unmount()
})
