/*
 * Checks that a failed load is repeated on a return to the page but not on mounting. The page life
 * is built by hand and provided to the component, so the test decides when the page hides and
 * shows.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { PAGE, PageLife } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { retryOnReturn } from './retryOnReturn'

it('loads again when the user returns to the page, not while they look at the failure', () => {
  vi.spyOn($cache, 'isLoginSync').mockReturnValue(true)
  const load = vi.fn()
  const page = new PageLife('')
  page.load()
  mount({ setup: () => retryOnReturn(ref('fail'), load), render: () => null }, { global: { provide: { [PAGE]: page } } })
  expect(load).not.toHaveBeenCalled()

  page.hide()
  page.show()
  expect(load).toHaveBeenCalledOnce()
})
