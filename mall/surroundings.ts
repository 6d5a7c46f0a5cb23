/** File access, which differs between Node.js and a browser. */
export interface Surroundings {
  /** The drawing of an emoji, by its code points. */
  drawing(name: string): Promise<Uint8Array>
  /** The shapes of a Remix icon, in a square of 24. Without it, marks answer 404. */
  icon?(name: string): Promise<string>
  /** A film of `mall/media/`. Without it, films answer 404. */
  film?(name: string): Promise<Uint8Array>
}
