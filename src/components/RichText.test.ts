/*
 * Checks how `RichText` turns HTML into page content: where the lead goes, what is left when the
 * text changes, and which taps it handles itself. Pictures are observed through the shared
 * `previewedImages`, links through a spy on `route.toUrl`.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { previewedImages } from '@/shell/files'
import { route } from '@/utils/comm/core/route'
import RichText from './RichText.vue'

beforeEach(() => {
  // The list belongs to the imported module and outlives each mounted text, so a picture from one
  // test would still be there in the next.
  previewedImages.value = []
})

it.each([
  ['<p>题干</p><p>第二段</p>', '<p><span class="lead">3.</span>题干</p><p>第二段</p>'],
  ['题干<p>第二段</p>', '<span class="lead">3.</span>题干<p>第二段</p>'],
])('puts a number into the first paragraph of %s', (html, shown) => {
  expect(mount(RichText, { props: { html, lead: '3.' } }).element.innerHTML).toBe(shown)
})

it('shows the new text when `html` changes', async () => {
  const text = mount(RichText, { props: { html: '<b>一</b>' } })
  await text.setProps({ html: null })
  expect(text.element.innerHTML).toBe('')
})

it('opens a tapped picture or link without a click on the element around the text', async () => {
  const toUrl = vi.spyOn(route, 'toUrl').mockReturnValue()
  const choose = vi.fn()
  const text = mount({
    components: { RichText },
    setup: () => ({ choose, html: '<i>字</i><img src="https://a.example/1.png"><a href="https://a.example/">页</a>' }),
    template: '<div @click="choose"><RichText :html="html" /></div>',
  })
  await text.get('img').trigger('click')
  expect(previewedImages.value).toEqual(['https://a.example/1.png'])

  await text.get('a').trigger('click')
  expect(toUrl).toHaveBeenCalledWith('https://a.example/')
  expect(choose).not.toHaveBeenCalled()

  // Plain text still passes its click on. Exactly one call also confirms that the two taps before
  // it added none.
  await text.get('i').trigger('click')
  expect(choose).toHaveBeenCalledOnce()
})
