/*
 * Mounts the card list in a real Vue app and logs each card that its slot renders, to catch
 * needless repeats.
 */
import { expect, test } from 'vitest'
import { createApp, h, reactive } from 'vue'
import vCardList from '@/components/v-card-list/v-card-list.vue'

test('each card of a feed is rendered once, also when more rows load, and again when its row changes', async () => {
  const rows = reactive([1, 2, 3, 4, 5].map((id) => ({ id, likes: 0 })))
  const rendered: number[] = []
  const card = ({ row }: { row: (typeof rows)[number] }) => {
    rendered.push(row.id)
    return h('article', row.likes)
  }
  const app = createApp(() => h(vCardList, { rows, topPadding: true, keepRows: true }, { default: card }))
  const root = document.createElement('div')
  app.mount(root)
  await expect.poll(() => rendered).toEqual([1, 2, 3, 4, 5])

  rows.push({ id: 6, likes: 0 })
  await expect.poll(() => rendered).toEqual([1, 2, 3, 4, 5, 6])

  rows[1]!.likes++
  await expect.poll(() => root.textContent).toBe('010000')
  // The log grows by row 2 alone, so changing one row must not render its neighbours again.
  expect(rendered).toEqual([1, 2, 3, 4, 5, 6, 2])
  app.unmount()
})
