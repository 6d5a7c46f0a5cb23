import { reactive, type Component } from 'vue'
import { tabItems } from './page-table'
import type { Page } from './page'

export interface RuntimeSetup {
  /** The component of a page, or nothing when it is not built yet. */
  load(path: string): (() => Promise<Component>) | undefined
  notBuilt: () => Promise<Component>
  /** What a page needs before it can be drawn, such as its texts. */
  prepare(page: Page): Promise<void>
}

let setup: RuntimeSetup | undefined

export function setUpRuntime(with_: RuntimeSetup): void {
  setup = with_
}

export async function pageComponent(page: Page): Promise<Component> {
  const [component] = await Promise.all([(setup!.load(page.path) ?? setup!.notBuilt)(), setup!.prepare(page)])
  return component
}

/** Fetches pages ahead, for the likely next tap. */
export function fetchAhead(...paths: string[]): void {
  for (const path of paths)
    void setup
      ?.load(path)?.()
      .catch(() => undefined)
}

export const tabBar = reactive({
  texts: tabItems.map((item) => item.text),
  badges: tabItems.map(() => ''),
  hidden: false,
})

export function resetTabBar(): void {
  tabBar.texts = tabItems.map((item) => item.text)
  tabBar.badges = tabItems.map(() => '')
  tabBar.hidden = false
}
