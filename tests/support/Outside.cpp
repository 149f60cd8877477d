/*
 * Hands bytes to the readers of drawings and pages, and tells whether they were taken. `showArt`
 * and `showPage` share one signature, so a table can pair an input with the way to show it and the
 * answer to expect. `attacks` is that table; `richArt` gives large but ordinary drawings. Inputs
 * are short patterns that `times` blows up, which keeps megabytes of markup down to a line.
 */
#include "support/Outside.h"

#include <QCoreApplication>
#include <QEvent>

#include "platform/clip/Clip.h"
#include "platform/display/Pixels.h"
#include "platform/web/WebView.h"

namespace outside {

// Refusal is the parser's: without an `Art` the result is false, and afterwards true unless
// something throws. No pixel is looked at.
bool showArt(const QByteArray& bytes) {
  QString error;
  auto art = Art::parse(bytes, &error);
  if (!art) return false;
  Ref<Node> node = art->build();
  auto screen = make<Pixels>(960, 640);
  screen->draw(*node, Matrix::translation(200, 200));
  // With 9 frames, 9 / 2 + 1 jumps to frame 5 and `nextFrame` asks for the one after, so both ways
  // of moving are run. With a single frame the sum stays at 1.
  if (auto clip = node.as<Clip>()) {
    clip->gotoAndStop(clip->totalFrames() / 2 + 1);
    clip->nextFrame();
  }
  make<Pixels>(80, 80)->draw(*node, Matrix::rotation(30) * Matrix::scaling(0.2, 0.3));
  return true;
}

bool showPage(const QByteArray& bytes) {
  // Every request gets the same bytes as HTML whatever its address, so a sheet that imports `a`
  // receives itself again. The lambda owns a copy, because the fetcher stays set after this
  // function has returned.
  WebView::setFetcher([bytes](const QString&, const WebView::Answer& answer) {
    answer({.type = "text/html", .body = bytes});
  });
  auto view = make<WebView>();
  bool complete = false;
  // Connected before `loadURL`, since the fetcher answers within the request and loading may end
  // before that call returns.
  view->sigComplete.add(view.get(), [&] { complete = true; });
  view->setViewPort({0, 0, 960, 640});
  view->loadURL("https://example.com/#end");
  view->picture();
  view->dispose();
  // Qt carries out `deleteLater` once control is back in an event loop, which a run over many
  // pages may not reach in between. Sending these events by hand lets one page's objects go before
  // the next.
  QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
  return complete;
}

namespace {

QByteArray drawn(const QByteArray& inside) {
  return "<svg xmlns='http://www.w3.org/2000/svg'>" + inside + "</svg>";
}

/// So many times, with the number for "$" and the one before it for "~".
QByteArray times(int count, const QByteArray& text) {
  // An inner `times` is evaluated first and uses up its own `$` and `~`, so the outer number
  // reaches just the text around it. `times(3, "$~ ")` gives "10 21 32 ", and `$e-2` in the third
  // round reads 3e-2, that is 0.03.
  QByteArray all;
  for (int i = 1; i <= count; ++i) {
    all += QByteArray(text)
               .replace('$', QByteArray::number(i))
               .replace('~', QByteArray::number(i - 1));
  }
  return all;
}

/// A plain picture that takes few bytes and many pixels.
QByteArray inlinePicture(int side) {
  // One colour packs into a small PNG, yet at four bytes a pixel a side of 2048 unpacks to 16 MiB
  // and one of 4096 to 64 MiB.
  return "data:image/png;base64," + make<Pixels>(side, side, 0xFF88CCFF)->toPng().toBase64();
}

}  // namespace

// A macro, since a function would evaluate its argument at once: here the expression lands inside
// the lambda, and the bytes are built when `bytes()` is called, not with the table. The lambda
// captures nothing, so `inside` can't use local variables.
#define ART(name, isShown, inside) {name, showArt, isShown, [] { return drawn(inside); }}
#define PAGE(name, isShown, text) {name, showPage, isShown, [] { return QByteArray(text); }}

const std::vector<Attack>& attacks() {
  // Built at the first call and kept, so the reference stays valid. Small steps multiply: 40
  // nested scales of 900 make about 10^118, and 30 masks that each use the one before twice ask
  // for 2^30, over a billion. Near twins with different answers mark a bound: 200 large circles
  // are refused with an id apiece and taken without.
  static const std::vector<Attack> all{
      ART("APlaceThatWrapsRound", false,
          "<rect transform='translate(3e9,9)' filter='url(common.svg#shadow)' width='9' height='9'/>"),
      ART("PlacesThatAddUp", false,
          times(40, "<g id='g$' transform='scale(900)'>") + "<rect width='9' height='9'/>" +
              times(40, "</g>")),
      ART("AHugeGradient", false,
          "<radialGradient id='g' cx='1e308'/><circle r='250' fill='url(#g)'/>"),
      ART("ATinyGradient", true,
          "<radialGradient id='g' r='1e-8' cx='9e5' gradientTransform='scale(1e-8)'><stop/><stop offset='1'/></radialGradient><circle r='250' fill='url(#g)'/>"),
      ART("NoNumber", false, "<rect x='nan' width='9' height='9'/>"),
      ART("AHugeScale", false, "<rect transform='scale(-1e308)' width='9' height='9'/>"),
      ART("AShadowMoreThanOpaque", true,
          "<filter id='f'><feDropShadow flood-color='red' flood-opacity='65536'/></filter><circle r='9' filter='url(#f)'/>"),
      ART("UsesOfUses", false,
          "<defs><g id='u0'/>" + times(19'000, "<use id='u$' x='1' href='#u~'/>") +
              "</defs><use href='#u19000'/>"),
      ART("MasksThatDouble", false,
          "<clipPath id='m0'><circle r='9'/></clipPath>" +
              times(
                  30,
                  "<clipPath id='m$'><circle r='9' clip-path='url(#m~)'/><circle r='8' clip-path='url(#m~)'/></clipPath>") +
              "<circle r='9' clip-path='url(#m30)'/>"),
      ART("AFarShadow", false,
          "<filter id='f'><feDropShadow dx='7000'/></filter><circle r='9' filter='url(#f)'/>"),
      ART("ManyBlurs", false,
          "<filter id='f'>" + times(100, "<feGaussianBlur stdDeviation='50'/>") +
              "</filter><circle r='400' filter='url(#f)'/>"),
      ART("BlursInBlurs", false,
          "<filter id='f'><feGaussianBlur stdDeviation='50'/></filter>" +
              times(50, "<g filter='url(#f)'>") + "<circle r='400'/>" + times(50, "</g>")),
      ART("AWideStroke", false, "<circle r='99' stroke='red' stroke-width='999999'/>"),
      ART("TinyDashes", false,
          times(40, "<circle r='40$' stroke='red' stroke-width='30' stroke-dasharray='0.1 0.1'/>")),
      ART("AZigzag", false, "<path d='M0 0" + times(20'000, "L$e-2 600 $e-2 0") + "'/>"),
      ART("ALongPathInManySizes", false,
          "<symbol id='s' viewBox='0 0 99 99' data-corners='9'><path d='M0 0" +
              times(20'000, "L9 $e-3") + "'/></symbol>" +
              times(3000, "<use href='#s' width='1$'/>")),
      ART("ALongClipUsedOften", false,
          "<symbol id='c' class='Clip'><metadata>a 9000\n p " + times(9000, "$: x~ ") +
              "</metadata><g id='p'/></symbol>" + times(400, "<use href='#c'/>")),
      ART("ManyLabels", true,
          "<g class='Clip'><metadata>" + times(60'000, "label$ 1\n") + "</metadata></g>"),
      ART("PartsThatGrow", false,
          "<g class='Clip'><metadata>a 9\n p 0: s1 1: s900</metadata><g id='p'>" +
              times(200, "<circle id='c$' r='1'/>") + "</g></g>"),
      ART("ManyLargeCircles", false, times(200, "<circle id='c$' r='800'/>")),
      ART("ManyLargeCirclesInOneDrawing", true, times(200, "<circle r='800'/>")),
      ART("ManyLargeLayers", false, times(2000, "<circle r='800' fill='url(common.svg#blue)'/>")),
      ART("TextsThatShrink", false,
          times(500, "<text font-size='400' width='9'>" + times(100, "あ") + "</text>")),
      ART("ManyAttributes", false, "<g " + times(100'000, "a$='' ") + "/>"),
      ART("ALongName", false, "<" + times(5000, "a") + ":/>"),
      ART("ALongStyleUsedOften", false,
          "<style>.s{" + times(20'000, "a$:b;") + "}</style>" + times(20'000, "<g class='s'/>")),
      ART("LargePictures", false, times(12, "<image href='" + inlinePicture(2048) + "'/>")),
      ART("AButton", false, "<g class='TmButton'><rect width='960' height='640'/></g>"),
      ART("ACommonCheckBox", false, "<use href='common.svg#tmCheckBox'/>"),

      PAGE("TablesInTables", true, times(20, "<table><tr><td>文")),
      PAGE("CellsWithoutTables", true, times(40, "<div><td>文")),
      PAGE("AHugeGrid", false, "<table>" + times(900, "<tr><td colspan=20000 rowspan=20000>")),
      PAGE("ALargeTable", true, "<table border=1>" + times(250, "<tr>" + times(10, "<td>文字"))),
      PAGE("OpenLinks", true, times(30'000, "<link ")),
      PAGE("BlocksInBlocks", true, times(100'000, "<div>")),
      PAGE("ManyInlinePictures", true, times(12, "<img src='" + inlinePicture(3072) + "'>")),
      PAGE("HugeInlinePictures", true, times(12, "<img src='" + inlinePicture(4096) + "'>")),
      PAGE("AnEndlessWord", true, times(200'000, "w")),
      PAGE("ALongText", true, times(20'000, "ぽむると遊ぶ。")),
      PAGE("ManyLines", true, times(11'000, "a<br>")),
      PAGE("ManyLooks", true, times(5000, "<b>あ</b><i>a</i>")),
      PAGE("ManyFloats", true, times(900, "<table align=left><td>文</table>")),
      PAGE("TooManyParagraphs", false, times(200'000, "<p>文")),
      PAGE("CostlyRules", true,
           "<style>" + times(5000, "* * .c$ {color:red}") + "</style>" + times(30, "<div>") +
               times(3000, "<p>文")),
      PAGE(
          "HugeNumbers", true,
          "<table border=99999999 style='border-style:dotted'><td><p style='font-size:99999px;margin:2e9px'>文<img width=2147483647>"),
      PAGE("ASheetThatImportsItself", true, "@import url(a);<link rel=stylesheet href=a>"),
  };
  return all;
}

#undef ART
#undef PAGE

std::vector<std::pair<const char*, QByteArray>> richArt() {
  // Still a pattern, filled by the `times` that uses it. Round 10 gives translate(10e-1,9e-2)
  // rotate(10), a leaf at (1, 0.09) turned by 10 degrees, so copies don't lie exactly on one
  // another.
  QByteArray leaf =
      "<path d='M0 0C9 -20 30 -20 40 0C30 20 9 20 0 0Z' stroke='#524027' stroke-width='2' fill='url(common.svg#wood)' transform='translate($e-1,~e-2) rotate($)'/>";
  // The part numbers are settled here, so the outer `times(120, …)` changes just the action's
  // name: 120 actions of 20 lines, 2400 in all.
  QByteArray action = times(20, " part$ 0: x0 r0 s1 6: y-4 r9 12: x3 sy1.2 18: r-9\n");
  QByteArray tree = "<symbol id='tree'>" + times(30, leaf) + "</symbol>";
  return {
      {"creature",
       drawn("<g class='Clip'><metadata>" + times(120, "action$ loop 24\n" + action) +
             "</metadata>" + times(300, "<g id='part$'>" + times(6, leaf) + "</g>") + "</g>")},
      {"room",
       drawn(
           times(6, "<rect width='1296' height='640' fill='url(common.svg#paper)'/>") +
           times(3000, leaf) +
           times(
               30,
               "<rect x='$0' width='200' height='200' rx='20' filter='url(common.svg#shadow)'/>"))},
      {"town", drawn(tree + "<rect width='4000' height='2000' fill='url(common.svg#paper)'/>" +
                     times(1500, "<use href='#tree' x='$' y='~'/>") +
                     times(60, "<g id='house$' filter='url(common.svg#softShadow)'>" +
                                   times(30, leaf) + "<text class='ink'>ぽむるの家$</text></g>"))},
  };
}

}  // namespace outside
