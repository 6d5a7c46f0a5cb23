/**
 * Chinese text for the publish action, in a group of its own.
 */
export default {
  base: {
    publish: '发布',
  },
}
