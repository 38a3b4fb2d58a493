import { Extension, Mark } from '@tiptap/core'
import { Image } from '@tiptap/extension-image'
import { TextAlign } from '@tiptap/extension-text-align'
import { Color, TextStyle } from '@tiptap/extension-text-style'
import { StarterKit } from '@tiptap/starter-kit'

/**
 * Makes the editor preserve the inline styles of existing texts, for example a font size. `types` are the types of
 * editor nodes that can have these styles. The CSS property `except` is left out, because the extension `TextAlign` or
 * `Color` already preserves it.
 */
const otherStyles = (types: string[], except: string) => ({
  types,
  attributes: {
    style: {
      parseHTML: (element: HTMLElement) =>
        (element.getAttribute('style') ?? '')
          .split(';')
          .filter((declaration) => !declaration.trim().startsWith(`${except}:`))
          .join(';') || null,
    },
  },
})

const markOf = (tag: string) => Mark.create({ name: tag, parseHTML: () => [{ tag }], renderHTML: () => [tag, 0] })

/**
 * All formats that a text in the editor can have. The toolbar sets some of them. The editor only preserves the others,
 * for example in texts from the website.
 */
export const formats = [
  StarterKit.configure({ link: { openOnClick: false, autolink: false } }),
  TextStyle,
  Color,
  TextAlign.configure({ types: ['paragraph', 'heading'] }),
  // A picture is part of a line, like a character, so that the user can put the cursor after the picture. Otherwise the
  // next picture would replace this one.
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
