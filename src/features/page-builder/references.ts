import { inject, provide, type InjectionKey } from 'vue'
import type { DiyComponent } from '@/records/page-builder'

const key: InjectionKey<(name: string) => DiyComponent[]> = Symbol('widgets of the page')

/** Names a component as the others on its page know it. */
const nameOf = (com: DiyComponent) => com.ref || com.id

export function provideReferences(components: () => DiyComponent[]): void {
  provide(key, (name) => components().filter((com) => nameOf(com) === name))
}

/**
 * Finds components of the same page by name, in their order. Their records are reactive: a list follows its tab
 * widget by reading `data.tabList[data.activeIndex]` of the component that `data.tabId` names. On pages without
 * references nothing is found.
 */
export function useReferences(): (name: string) => DiyComponent[] {
  return inject(key, () => () => [], true)
}
