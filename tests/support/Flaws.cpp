/*
 * Goes through what Sight lists on the stage and notes what looks wrong with it. The list is taken
 * to run from back to front: a text is judged together with what comes before it, a picture or
 * button by itself. Positions are compared in stage units, for which Seen brings the mapping from
 * a node's own. The checks allow for what is normal in the game, such as lists that scroll, meters
 * and things that fly by.
 */
#include "support/Flaws.h"

#include <QGlyphRun>
#include <QImage>
#include <QSet>
#include <QTextLayout>
#include <span>

#include "platform/clip/Loader.h"
#include "platform/display/VectorDrawing.h"
#include "platform/stage/Stage.h"
#include "platform/text/Fonts.h"
#include "platform/text/Text.h"
#include "platform/text/TextBlock.h"
#include "scenes/home/MiniKurageManager.h"
#include "support/Sight.h"
#include "ui/component/Meter.h"
#include "zel/ui/touch/TouchArea.h"

namespace {

using Seen = Sight::Seen;

constexpr double Slack = 3;  // stage units that nobody notices
constexpr double SmallestReadable = 10;

double sizeOf(const QRectF& rect) {
  return rect.width() * rect.height();
}

bool liesIn(const QRectF& inner, const QRectF& outer) {
  return outer.adjusted(-Slack, -Slack, Slack, Slack).contains(inner);
}

/// A list may hide the top and the bottom of its texts, since one can scroll to them.
bool isCutByMask(const Text& text, const Seen& seen) {
  // Lines are higher than their letters.
  double gap = text.block().size() * 0.1;
  // A tenth of the letter size is taken off above and below: 2 units each at size 20.
  QRectF letters = seen.toStage.map(text.contentBounds().adjusted(0, gap, 0, -gap));
  const Node* scroller = Sight::scrollerAround(&text);
  bool scrolls = false;
  // Masks inside the scroller must show the whole text. From the scroller outwards, its own mask
  // included, the letters may stick out by their own height above or below, but not at the sides.
  for (const Node* around = &text; around; around = around->parent()) {
    scrolls = scrolls || around == scroller;
    if (!around->mask()) continue;
    QRectF through = Sight::maskBounds(*around);
    if (scrolls) through.adjust(0, -letters.height(), 0, letters.height());
    if (!liesIn(letters, through)) return true;
  }
  return false;
}

/// Small jellyfish come and go at the sides.
bool fliesBy(const Node& node) {
  return dynamic_cast<const MiniKurageManager*>(&node) ||
         (node.parent() && fliesBy(*node.parent()));
}

// Checks from the cheapest to the dearest sign: words left over after the last line, letters
// shrunk too far, then a mask or the edge of the screen. It reads the last line without asking
// whether there is one, so lookAtText turns blank texts away first.
bool isCut(const Text& text, const Seen& seen) {
  const TextBlock& block = text.block();
  const TextBlock::Line& last = block.lines().back();
  // A line's start and length are taken to count a line break as one character, hence the
  // replacement.
  QString rest = QString(text.text()).replace("\r\n", "\n").mid(last.start + last.length);
  if (!rest.trimmed().isEmpty()) return true;
  // Small print that is meant to be small passes: a style of size 8 shown at 8 is fine, while one
  // of size 20 shrunk to 9 is not.
  if (block.size() < std::min(text.style().size, SmallestReadable)) return true;
  if (isCutByMask(text, seen)) return true;
  QRectF room = Stage::get().screen().visible(), letters = seen.bounds();
  // What scrolls leaves the screen at the top and at the bottom.
  if (Sight::scrollerAround(&text)) room.adjust(0, -letters.height(), 0, letters.height());
  return !liesIn(letters, room) && !fliesBy(text);
}

bool lacksGlyph(const Text& text) {
  if (text.text().contains(QChar::ReplacementCharacter)) return true;
  // Characters found to have a glyph are remembered from call to call, so that most texts needn't
  // be laid out again.
  static QSet<QChar> good;
  if (std::ranges::all_of(text.text(), [](QChar c) { return good.contains(c); })) return false;
  // simplified() turns line breaks into spaces, so that the one line below holds the whole text.
  QTextLayout layout(text.text().simplified(), Fonts::of(text.style()));
  layout.beginLayout();
  layout.createLine();
  layout.endLayout();
  for (const QGlyphRun& run : layout.glyphRuns()) {
    // Glyph 0 is what a font draws for a character that it lacks.
    if (run.glyphIndexes().contains(0)) return true;
  }
  for (QChar c : text.text()) {
    // Half of a surrogate pair tells nothing about the character, so texts with such pairs are
    // laid out each time.
    if (!c.isSurrogate()) good.insert(c);
  }
  return false;
}

/// Whether a path fills its rectangle up to that share of its size from each corner.
bool fillsCorners(const QPainterPath& path, double share) {
  // With a share of 0.12 a box of 100×50 is tested 12 and 6 units in from its corners. A rectangle
  // with corners of radius 10 passes; an ellipse doesn't, as those points lie outside it.
  QRectF box = path.boundingRect();
  box.adjust(box.width() * share, box.height() * share, -box.width() * share,
             -box.height() * share);
  return path.contains(box.topLeft()) && path.contains(box.topRight()) &&
         path.contains(box.bottomLeft()) && path.contains(box.bottomRight());
}

/// Whether the two belong to one picture, rather than one floating over the other.
bool belongTogether(const Node& drawing, const Node& text) {
  // Three levels up at most, since higher up nearly everything shares a parent.
  const Node* around = drawing.parent();
  for (int up = 0; up < 3 && around; ++up, around = around->parent()) {
    if (around->holds(&text)) return true;
  }
  return false;
}

/// It ends wherever its value has it, also under its number.
bool isBarOfMeter(const Node& node) {
  return dynamic_cast<const Meter*>(&node) || (node.parent() && isBarOfMeter(*node.parent()));
}

/// A shine, which fades out, doesn't.
bool hides(const Paint& fill) {
  double alpha = fill.kind == Paint::Kind::None ? 0 : fill.alpha;
  // The faintest stop decides: a gradient from 1 to 0 hides nothing, and a fill of 0.8 with a stop
  // of 0.7 comes to 0.56, just too little.
  for (const Paint::Stop& stop : fill.stops) alpha = std::min(alpha, fill.alpha * stop.alpha);
  return alpha >= 0.6;
}

/// A text's box is the nearest filled shape behind its beginning that looks like one: in a button
/// any rectangle, elsewhere one with round corners. Scenery has few of those.
bool spills(const Text& text, std::span<const Seen> upToText) {
  const Seen& seen = upToText.back();
  const TextBlock& block = text.block();
  const TextBlock::Line& first = block.lines().front();
  // A point that stays in the box even when the text runs out of it: half a letter in from the
  // side to which the text is aligned, or the middle of a centred line.
  double half = std::min(block.size(), first.width) / 2;
  double along = text.style().align == TextStyle::Align::Left    ? half
                 : text.style().align == TextStyle::Align::Right ? first.width - half
                                                                 : first.width / 2;
  QPointF start = seen.toStage.map(QPointF(first.x + along, block.size() * 0.6));
  // The size of a letter on the stage, whatever the scale of the text.
  double lineHeight = seen.toStage.map(QRectF(0, 0, block.size(), block.size())).height();
  QRectF letters = seen.bounds();
  Node* button = Sight::buttonAround(seen.node);

  // From the nearest drawing behind the text to the furthest. The first step skips the text
  // itself.
  for (auto behind = upToText.rbegin() + 1; behind != upToText.rend(); ++behind) {
    auto* drawing = dynamic_cast<VectorDrawing*>(behind->node->drawing());
    if (!drawing || !behind->bounds().contains(start) || isBarOfMeter(*behind->node)) continue;
    // The paths of the layers are in the drawing's own units, so the point is taken back into
    // them.
    QPointF inside = behind->toStage.inverted().map(start);
    for (auto layer = drawing->layers().rbegin(); layer != drawing->layers().rend(); ++layer) {
      if (!hides(layer->fill) || !layer->path.contains(inside)) continue;
      QRectF box = behind->toStage.map(layer->path.boundingRect());
      // Whatever its shape, a filled layer that holds all the letters settles the matter.
      if (liesIn(letters, box)) return false;
      // Narrower or lower than one letter, it is an ornament and not a box.
      if (box.height() < lineHeight || box.width() < lineHeight) continue;
      if (!fillsCorners(layer->path, 0.12) || !belongTogether(*behind->node, text)) continue;
      // The letters stick out of this shape. It counts as their box if it is in the same button,
      // or if its corners are round, which shows in that it doesn't reach to a thousandth of its
      // size from them. A square one elsewhere is passed over, and the search goes on further
      // back.
      if ((button && button->holds(behind->node)) || !fillsCorners(layer->path, 0.001)) return true;
    }
  }
  return false;
}

/// The name of the file for which the stand-in has made this picture up.
QString madeUpFor(Node& node) {
  if (auto* loader = dynamic_cast<Loader*>(&node)) {
    QString end = QString::fromLatin1(loader->bytes().right(300));
    // A drawing that ends in "<!-- made up: shop.svg -->" gives "shop.svg". Without the mark the
    // result is empty.
    return end.section("<!-- made up: ", 1).section(' ', 0, 0);
  }
  const QImage* image = node.drawing() ? node.drawing()->image() : nullptr;
  return image ? image->text("made up") : QString();
}

// One look at the stage, which gathers its flaws in the order of the list. One node may have
// several.
class Inspection {
 public:
  std::vector<Flaw> run() {
    std::span<const Seen> all = sight_.all();
    for (size_t i = 0; i < all.size(); ++i) {
      if (auto* text = dynamic_cast<Text*>(all[i].node)) {
        // The span ends with the text itself, which is how lookAtText and spills come by it.
        lookAtText(*text, all.first(i + 1));
      } else {
        lookAtPicture(all[i]);
        if (TouchArea* area = Sight::areaOf(all[i].node)) lookAtButton(all[i], area->rect);
      }
    }
    return flaws_;
  }

 private:
  void lookAtText(const Text& text, std::span<const Seen> upToText) {
    const Seen& seen = upToText.back();
    if (text.text().trimmed().isEmpty() || seen.shown().isEmpty()) return;
    QString words = '"' + text.text() + '"';
    if (isCut(text, seen)) note(Flaw::CutText, seen, words);
    if (spills(text, upToText)) note(Flaw::SpillingText, seen, words);
    if (lacksGlyph(text)) note(Flaw::MissingGlyph, seen, words);
  }

  void lookAtPicture(const Seen& seen) {
    auto* loader = dynamic_cast<Loader*>(seen.node);
    if ((loader && loader->hasFailed()) || seen.node->name() == u"noPicture") {
      note(Flaw::ErrorPicture, seen);
    }
    QString file = madeUpFor(*seen.node);
    // A made-up picture counts where some of it shows, while a failed one above is noted in any
    // case.
    if (!file.isEmpty() && !seen.shown().isEmpty()) note(Flaw::MadeUp, seen, file);
  }

  void lookAtButton(const Seen& seen, const QRectF& area) {
    QRectF picture = seen.bounds(), screen = Stage::get().screen().visible();
    // What covers the screen to keep touches from others is no button.
    if (picture.isEmpty() || sizeOf(area) > sizeOf(screen) / 2) return;
    // Behind a mask a button may be waiting to be scrolled to. Otherwise a picture of 100×40 with
    // 30 units beyond the side has 2800 of its 4000 left, less than the 3000 needed.
    if (!seen.mask && sizeOf(picture & screen) < 0.75 * sizeOf(picture))
      note(Flaw::OffScreen, seen);
    // Measured by the smaller of the two, so an area may be much larger than its picture, or the
    // reverse. An area of 50×50 needs 1875 of its 2500 in common with a larger picture.
    if (sizeOf(picture & area) < 0.75 * std::min(sizeOf(picture), sizeOf(area))) {
      note(Flaw::StrayArea, seen);
    }
  }

  void note(Flaw::Kind kind, const Seen& seen, const QString& more = {}) {
    QRect place = seen.bounds().toRect();
    // All places are filled by one call of arg, so that a "%3" in the words of a text stays as it
    // is.
    flaws_.push_back({kind, QStringLiteral("%1 %2 at %3,%4 %5×%6")
                                .arg(seen.node->path(), more, QString::number(place.x()),
                                     QString::number(place.y()), QString::number(place.width()),
                                     QString::number(place.height()))});
  }

  Sight sight_;
  std::vector<Flaw> flaws_;
};

}  // namespace

QString Flaw::toString() const {
  // In the order of Flaw::Kind, which serves as the index: a new kind needs its name at the same
  // position.
  static const char* const names[] = {"CutText",   "SpillingText", "MissingGlyph", "OffScreen",
                                      "StrayArea", "ErrorPicture", "MadeUp"};
  return QStringLiteral("%1: %2").arg(names[kind], where);
}

std::vector<Flaw> Flaw::onStage() {
  return Inspection().run();
}
