import { Extension, Mark } from '@tiptap/core'
import { Image } from '@tiptap/extension-image'
import { TextAlign } from '@tiptap/extension-text-align'
import { Color, TextStyle } from '@tiptap/extension-text-style'
import { StarterKit } from '@tiptap/starter-kit'

/** Makes the editor preserve the CSS of the elements in `types`, except for one property. */
const preserveStyle = (types: string[], { except }: { except: string }) => ({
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

/** The formats that the editor preserves. Some have no button in the toolbar, but occur in texts from the website. */
export const formats = [
  StarterKit.configure({ link: { openOnClick: false, autolink: false } }),
  TextStyle,
  Color,
  TextAlign.configure({ types: ['paragraph', 'heading'] }),
  // `inline` lets the user put the cursor after a picture, for example to insert another one.
  Image.configure({ inline: true, allowBase64: true }),
  ...['sup', 'sub', 'mark', 'small'].map(markOf),
  Extension.create({
    name: 'otherStyles',
    // The extensions `TextAlign` and `Color` already preserve `text-align` and `color`.
    addGlobalAttributes: () => [
      preserveStyle(['paragraph', 'heading', 'image'], { except: 'text-align' }),
      preserveStyle(['textStyle'], { except: 'color' }),
    ],
  }),
]
