/** One value out of the `scene` of a scanned code, which may still be encoded. */
export function sceneValue(scene: string | undefined, key: string): string {
  return new URLSearchParams(scene?.replace(/%3D/gi, '=').replace(/%26/g, '&')).get(key) ?? ''
}
