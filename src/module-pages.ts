import type { Component } from 'vue'

/** The pages of group buying, takeout and the other modules. Their list alone would add 5 KB to every start. */
export const modulePages = import.meta.glob<Component>(
  ['./packages/*/pages/**/*.vue', '!./packages/pages-{account,other}/**'],
  { import: 'default' },
)
