/** What the routes of this subject answer, by route. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface PlaceRoutes {}
