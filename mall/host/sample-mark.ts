/** Tells the app that the sample mall is behind it, with its maps and played providers (`src/phone/server.ts`). */
export const markSample = (html: string) => html.replace('</head>', '<meta name="sample-mall" /></head>')
