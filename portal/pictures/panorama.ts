/** Returns a page that shows the rooms of a flat side by side. It can be dragged around endlessly. */
export function panoramaPage(number: number): string {
  // Three numbers in a row give a living room, a bedroom and a kitchen. Number 2 takes rooms 6, 7
  // and 8, and number 3 goes on at 9.
  const rooms = [0, 1, 2].map((index) => `url(/pictures/room/${number * 3 + index}.svg)`)
  // The rooms are listed twice, so a shift by half the strip looks the same and `turned` can wrap
  // there. With a half of 3000, dragging 30 to the right from 10 gives 2980. The width of 133.4vh
  // keeps the 4:3 shape of the room pictures.
  return `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width,initial-scale=1">
<title>全景看房</title>
<style>
  body { margin: 0; overflow: hidden; font: 14px sans-serif; cursor: grab; touch-action: none; user-select: none; height: 100vh }
  #rooms { display: flex; width: max-content; height: 100vh }
  #rooms div { width: 133.4vh; background-size: cover }
  p { position: fixed; bottom: 8vh; left: 50%; transform: translateX(-50%); padding: 6px 16px; border-radius: 20px; color: #fff; background: #0008 }
</style>
<div id="rooms">${[...rooms, ...rooms].map((room) => `<div style="background-image:${room}"></div>`).join('')}</div>
<p>左右拖动，环视全屋</p>
<script>
  const rooms = document.getElementById('rooms')
  let turned = 0
  let last
  onpointerdown = (event) => (last = event.clientX)
  onpointerup = onpointercancel = () => (last = undefined)
  onpointermove = (event) => {
    if (last === undefined) return
    const round = rooms.offsetWidth / 2
    turned = (turned + last - event.clientX + round) % round
    last = event.clientX
    rooms.style.transform = 'translateX(' + -turned + 'px)'
  }
</script>
</html>`
}
