import { Extension, Mark } from '@tiptap/core'
import { Image } from '@tiptap/extension-image'
import { TextAlign } from '@tiptap/extension-text-align'
import { Color, TextStyle } from '@tiptap/extension-text-style'
import { StarterKit } from '@tiptap/starter-kit'

/** Keeps the existing styles of these node types, except `governed`, which the toolbar sets. */
const otherStyles = (types: string[], governed: string) => ({
  types,
  attributes: {
    style: {
      parseHTML: (element: HTMLElement) =>
        (element.getAttribute('style') ?? '')
          .split(';')
          .filter((declaration) => !declaration.trim().startsWith(`${governed}:`))
          .join(';') || null,
    },
  },
})

const markOf = (tag: string) => Mark.create({ name: tag, parseHTML: () => [{ tag }], renderHTML: () => [tag, 0] })

/** The editor's extensions: the formats of its toolbar, and those that it only preserves. */
export const formats = [
  StarterKit.configure({ link: { openOnClick: false, autolink: false } }),
  TextStyle,
  Color,
  TextAlign.configure({ types: ['paragraph', 'heading'] }),
  // Inline, so that the cursor can be after a picture and the next picture does not replace it.
  Image.configure({ inline: true, allowBase64: true }),
  ...['sup', 'sub', 'mark', 'small'].map(markOf),
  Extension.create({
    name: 'otherStyles',
    addGlobalAttributes: () => [
      otherStyles(['paragraph', 'heading', 'image'], 'text-align'),
      otherStyles(['textStyle'], 'color'),
    ],
  }),
]
