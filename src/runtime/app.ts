import { reactive, type Component } from 'vue'
import { tryLoad } from '@/lazy'
import { pageTable, tabItems } from './page-table'
import type { Page } from './page'
import { onRunEnd } from './run'

export interface RuntimeSetup {
  /** The function that loads the component of a page in the page table. */
  load(path: string): () => Promise<Component>
  /** What a page needs before it can be drawn, such as its texts; false when that did not come. */
  prepare(page: Page): Promise<boolean>
}

let setup: RuntimeSetup | undefined

export function setUpRuntime(with_: RuntimeSetup): void {
  setup = with_
}

/** Nothing when its code or texts did not come. */
export async function pageComponent(page: Page): Promise<Component | undefined> {
  const [component, prepared] = await Promise.all([tryLoad(setup!.load(page.path)), setup!.prepare(page)])
  return prepared ? component : undefined
}

/** Fetches pages ahead, for the likely next tap. */
export function fetchAhead(...paths: string[]): void {
  for (const path of paths) if (setup && pageTable.has(path)) void tryLoad(setup.load(path))
}

export const tabBar = reactive({
  badges: tabItems.map(() => ''),
  hidden: false,
})

onRunEnd(() => {
  tabBar.badges = tabItems.map(() => '')
  tabBar.hidden = false
})
