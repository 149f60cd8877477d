/*
 * Shows web pages in a native scrolling widget over the stage and keeps their history. A visit
 * goes from open() through fetch() to show(), where layOut() turns the reply into a tamed
 * document; finish() then fetches what that layout lacked and lays it out again until nothing new
 * is wanted. Answers may come late or at once, and listeners may load, stop or dispose in between,
 * so such steps raise turn_ and work begun under an older turn is dropped. The view and its widget
 * hold plain pointers to each other, and whichever goes first clears the one that points to it.
 */
#include "platform/web/WebView.h"

#include <QAbstractScrollArea>
#include <QAbstractTextDocumentLayout>
#include <QMouseEvent>
#include <QPainter>
#include <QScrollBar>
#include <QStringDecoder>
#include <QTextBlock>
#include <QTextCursor>
#include <QTextDocument>
#include <QTextFrame>
#include <QTextTable>
#include <QUrl>
#include <ranges>

#include "platform/base/ClassInfo.h"
#include "platform/base/Guard.h"
#include "platform/display/Pixels.h"
#include "platform/stage/Stage.h"
#include "platform/text/Fonts.h"
#include "platform/text/LineBreaks.h"
#include "platform/text/TextStyle.h"
#include "platform/time/Clock.h"
#include "platform/web/TamePage.h"
#include "platform/window/GameWindow.h"
#include "platform/window/NativeViews.h"

namespace {

// Pages are written for phones, on which the stage is so much finer than a page's own units.
constexpr double StageUnitsPerPageUnit = 1.6;
constexpr double PageFontSize = 16;
constexpr double Margin = 10;
// Of all pictures and style sheets of a page together. What comes beyond them stays empty.
constexpr qint64 MaxResourceBytes = 32 << 20, MaxPagePixels = 12 << 20;

const char* const FailurePage =
    "<body bgcolor='#fff8e6'><p align='center' style='color:#524027; margin-top:60px'>"
    "ページを表示できませんでした。<br>通信状態を確認してください。</p></body>";

// Until setFetcher() replaces it, this answers inside the call itself, so open() can reach fail()
// before it returns.
WebView::Fetcher& fetcher() {
  static WebView::Fetcher fetcher = [](const QString&, const WebView::Answer& answer) {
    answer({.error = "there is no connection for web pages"});
  };
  return fetcher;
}

// The charset from the reply's type counts first, then what the HTML tells, then UTF-8. From
// `text/html; Charset="EUC-JP"; x=1` the sections leave EUC-JP: the search ignores case, and what
// follows the semicolon and the quotes go.
QString decode(const WebReply& reply) {
  QString charset = reply.type.section("charset=", 1, 1, QString::SectionCaseInsensitiveSeps)
                        .section(';', 0, 0)
                        .remove('"')
                        .trimmed();
  QStringDecoder named(charset.toLatin1().constData());
  if (!charset.isEmpty() && named.isValid()) return named(reply.body);
  QStringDecoder guessed = QStringDecoder::decoderForHtml(reply.body);
  if (guessed.isValid()) return guessed(reply.body);
  return QString::fromUtf8(reply.body);
}

QString withoutFragment(const QString& address) {
  return address.section('#', 0, 0);
}

}  // namespace

/// The document. It has its pictures from the start and loads nothing, so a page can't read the
/// device's files.
class WebView::Page : public QTextDocument {
 public:
  // The pictures must be there before setHtml(), which may already ask loadResource() for them.
  // keepPhrases() needs the finished text and so comes last.
  Page(const QString& html, QList<QImage> pictures) : pictures_(std::move(pictures)) {
    setUndoRedoEnabled(false);
    setDocumentMargin(Margin);
    setDefaultFont(Fonts::of({.size = PageFontSize}));
    setHtml(html);
    keepPhrases();
  }

  /// The game's font stands closer than pages expect.
  void spaceLines() {
    QTextBlockFormat format;
    // Adds 16 * 0.35 = 5.6 page units between lines. Merging leaves the other properties of a
    // paragraph, such as its alignment, as they were.
    format.setLineHeight(PageFontSize * 0.35, QTextBlockFormat::LineDistanceHeight);
    QTextCursor cursor(this);
    cursor.select(QTextCursor::Document);
    cursor.mergeBlockFormat(format);
  }

  /// Gives pictures that are wider than the page the page's width.
  void fitPictures(double room) {
    struct Change {
      int from, to;
      QTextImageFormat format;
    };
    // Changes are gathered first and made afterwards, since a new format can split or join the
    // fragments being walked. Formats move no text, so the noted positions stay right.
    std::vector<Change> changes;
    for (QTextBlock block = begin(); block.isValid(); block = block.next()) {
      for (auto part = block.begin(); !part.atEnd(); ++part) {
        QTextFragment fragment = part.fragment();
        if (!fragment.charFormat().isImageFormat()) continue;
        QTextImageFormat format = fragment.charFormat().toImageFormat();
        QSizeF size = resource(ImageResource, QUrl(format.name())).value<QImage>().size();
        if (size.isEmpty()) continue;
        // A size given by the page goes before the picture's own, and one side alone scales the
        // other: 800 by 400 with a width of 200 becomes 200 by 100.
        if (format.width() > 0 && format.height() > 0) {
          size = {format.width(), format.height()};
        } else if (format.width() > 0) {
          size *= format.width() / size.width();
        } else if (format.height() > 0) {
          size *= format.height() / size.height();
        }
        constexpr double Tallest = 20'000;
        // The smallest factor wins and 1 is the largest, so nothing grows: 1200 by 600 in a room
        // of 480 takes 0.4 and becomes 480 by 240.
        size *= std::min({1.0, room / size.width(), Tallest / size.height()});
        format.setWidth(size.width());
        format.setHeight(size.height());
        changes.push_back({fragment.position(), fragment.position() + fragment.length(), format});
      }
    }
    for (const Change& change : changes) {
      QTextCursor cursor(this);
      cursor.setPosition(change.from);
      cursor.setPosition(change.to, QTextCursor::KeepAnchor);
      cursor.setCharFormat(change.format);
    }
  }

  /// How far down the place of that name is; -1 when there is none.
  double placeOf(const QString& anchor) const {
    // Gives the top of the paragraph that holds the anchor. scrollTo() takes -1 as a reason to
    // stay where it is.
    for (QTextBlock block = begin(); block.isValid(); block = block.next()) {
      for (auto part = block.begin(); !part.atEnd(); ++part) {
        if (part.fragment().charFormat().anchorNames().contains(anchor)) {
          return documentLayout()->blockBoundingRect(block).top();
        }
      }
    }
    return -1;
  }

  /// A paragraph that is nothing but a link is one in its whole width, and in a table in its whole
  /// cell, such as a row of a menu.
  QString linkAt(QPointF place) const {
    QAbstractTextDocumentLayout* layout = documentLayout();
    QString link = layout->anchorAt(place);
    QTextBlock around = findBlock(layout->hitTest(place, Qt::FuzzyHit));
    QTextTable* table = QTextCursor(around).currentTable();
    QRectF reach = table ? layout->frameBoundingRect(table) : layout->blockBoundingRect(around);
    // A link right under the finger wins. The fuzzy hit finds the nearest text even from far off,
    // so the place has to lie within reach, and an empty paragraph has no fragments to look at.
    if (!link.isEmpty() || !reach.contains(place) || around.begin().atEnd()) return link;
    // Only the two ends are compared, since the signs from keepPhrases() cut a link into pieces
    // and carry no link themselves. With plain words before a link, the first piece gives an empty
    // address and the last doesn't, so the result is empty.
    link = around.begin().fragment().charFormat().anchorHref();
    return link == (--around.end()).fragment().charFormat().anchorHref() ? link : QString();
  }

 protected:
  QVariant loadResource(int type, const QUrl& address) override {
    if (type != ImageResource) return QByteArray();
    // The number is the path of an address such as picture:2. Beyond the end of the list, value()
    // gives a null image.
    QImage image = pictures_.value(address.path().toInt());
    if (image.isNull()) {
      // One clear pixel shows nothing, yet has a size that fitPictures() can stretch to what the
      // page asks for.
      image = QImage(1, 1, QImage::Format_ARGB32_Premultiplied);
      image.fill(Qt::transparent);
    }
    return image;
  }

 private:
  /// An invisible sign between two letters keeps them on one line.
  void keepPhrases() {
    constexpr int LongestText = 30'000;  // more would take too long
    if (characterCount() > LongestText) return;
    constexpr QChar WordJoiner(0x2060);
    QTextCharFormat tiny;  // since it may come from another font, with higher lines
    tiny.setProperty(QTextFormat::FontPixelSize, 1);
    QTextCursor cursor(this);
    cursor.beginEditBlock();
    for (QTextBlock block = begin(); block.isValid(); block = block.next()) {
      std::vector<int> places = LineBreaks::insidePhrases(block.text());
      // From the back, since each sign moves what follows it: with places 2 and 5, starting at 2
      // would push the other to 6. This counts on places in rising order.
      for (int at : places | std::views::reverse) {
        cursor.setPosition(block.position() + at);
        cursor.insertText(QString(WordJoiner), tiny);
      }
    }
    cursor.endEditBlock();
  }

  QList<QImage> pictures_;
};

/// The widget: shows the document, and lets the player scroll it by dragging and tap its links.
class WebView::Area : public QAbstractScrollArea {
 public:
  explicit Area(WebView* view) : QAbstractScrollArea(GameWindow::current()), view_(view) {
    setFrameShape(QFrame::NoFrame);
    setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOff);  // a small mark of our own shows the place
    // Moves without a button have to arrive too, for the cursor over links.
    viewport()->setMouseTracking(true);
    // What happens here must not reach the game behind.
    setAttribute(Qt::WA_NoMousePropagation);
    hide();
  }
  ~Area() override {
    // The timer is started in the view's name, but its function uses this widget and must not run
    // after it is gone.
    Clock::stop(coasting_);
    if (view_) view_->area_ = nullptr;
  }

  /// Takes the widget away. It may be what is calling.
  void leave() {
    // Needs view_, which is set as long as the view's area_ is. Both are cleared before hide(), so
    // a focus event that hiding brings reaches no listener.
    view_->area_ = nullptr;
    view_ = nullptr;
    Clock::stop(coasting_);
    hide();
    deleteLater();
  }

  // The order counts: line distances, picture sizes and the width all change the height, which is
  // read after them. The scroll bar counts in window units and the page in its own: a viewport of
  // 800 at a zoom of 1.6 has a room of 500, of which pictures get 480. The scroll bar keeps its
  // value as far as the new range allows, so a page that is laid out again stays in place.
  void setPage(std::unique_ptr<Page> page) {
    page_ = std::move(page);
    double room = viewport()->width() / zoom();
    page_->spaceLines();
    page_->fitPictures(room - 2 * Margin);
    page_->setTextWidth(room);
    int height = qCeil(page_->size().height() * zoom());
    verticalScrollBar()->setPageStep(viewport()->height());
    verticalScrollBar()->setSingleStep(qRound(PageFontSize * 2 * zoom()));
    verticalScrollBar()->setRange(0, std::max(0, height - viewport()->height()));
    viewport()->update();
  }
  const Page* page() const { return page_.get(); }

  void scrollTo(const QString& anchor) {
    Clock::stop(coasting_);
    double place = anchor.isEmpty() || !page_ ? 0 : page_->placeOf(anchor);
    if (place >= 0) verticalScrollBar()->setValue(qRound(place * zoom()));
  }

 protected:
  void paintEvent(QPaintEvent* event) override {
    QPainter painter(viewport());
    // Until a page comes, the ground is that of most pages, so that nothing flashes.
    if (!page_) return painter.fillRect(event->rect(), QColor(0xfffaea));
    QBrush ground = page_->rootFrame()->frameFormat().background();
    painter.fillRect(event->rect(), ground.style() == Qt::NoBrush ? QBrush(Qt::white) : ground);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    // The scroll value is in window units, so it has to be applied before the scale.
    painter.translate(0, -verticalScrollBar()->value());
    painter.scale(zoom(), zoom());
    QAbstractTextDocumentLayout::PaintContext context;
    // Text without a colour of its own would otherwise take that of the system's theme.
    context.palette.setColor(QPalette::Text, Qt::black);
    context.clip = painter.transform().inverted().mapRect(QRectF(event->rect()));
    page_->documentLayout()->draw(&painter, context);
    painter.resetTransform();
    paintPlace(painter);
  }

  void mousePressEvent(QMouseEvent* event) override {
    Clock::stop(coasting_);
    // lastY_ starts at the press, so the first step of a drag also makes up for the slack.
    pressedAt_ = lastY_ = event->position().y();
    lastTime_ = Clock::now();
    speed_ = 0;
    dragging_ = false;
    setFocus();
  }

  void mouseMoveEvent(QMouseEvent* event) override {
    double y = event->position().y();
    if (!(event->buttons() & Qt::LeftButton)) {
      viewport()->setCursor(linkAt(event->position()).isEmpty() ? Qt::ArrowCursor
                                                                : Qt::PointingHandCursor);
      return;
    }
    constexpr double Slack = 10;
    // A shorter way still counts as a tap. Once it is passed, the drag lasts until the next press,
    // even if the finger comes back.
    if (!dragging_ && std::abs(y - pressedAt_) < Slack) return;
    dragging_ = true;
    // At least a millisecond, so that two moves at the same time don't divide by zero. A finger
    // going up 30 units in 15 ms gives a speed of 2, towards the page's end.
    double passed = std::max(1.0, Clock::now() - lastTime_);
    speed_ = (lastY_ - y) / passed;
    scrollBy(lastY_ - y);
    lastY_ = y;
    lastTime_ = Clock::now();
  }

  void mouseReleaseEvent(QMouseEvent* event) override {
    if (dragging_) {
      // A finger that rested before it left doesn't throw the page.
      if (Clock::now() - lastTime_ < 100) coast();
      return;
    }
    QString link = linkAt(event->position());
    if (link.isEmpty() || !view_) return;
    // A listener may dispose of the view inside follow(), so it is held here. The widget lasts
    // through the call as well, since leave() only has it deleted later.
    Ref<WebView> view(view_);
    Guard::run("web view", [&] { view->follow(link); });
  }

  void showEvent(QShowEvent*) override { setFocus(); }  // for Page Down and the arrows
  void focusInEvent(QFocusEvent*) override { tell(&WebView::sigFocusIn); }
  void focusOutEvent(QFocusEvent*) override { tell(&WebView::sigFocusOut); }

 private:
  static double zoom() {
    return GameWindow::current()->unitsPerStageUnit() * StageUnitsPerPageUnit;
  }

  void paintPlace(QPainter& painter) const {
    const QScrollBar* bar = verticalScrollBar();
    if (bar->maximum() == 0) return;
    constexpr double Width = 6;
    double shown = viewport()->height(), all = shown + bar->maximum();
    // Length and place are in proportion to the whole: with 600 shown and a maximum of 1800, the
    // mark is 600 * 600 / 2400 = 150 long, and at a value of 900 it starts at 225.
    QRectF mark(viewport()->width() - Width - 3, shown * bar->value() / all, Width,
                shown * shown / all);
    painter.setPen(Qt::NoPen);
    painter.setBrush(QColor(0xB4, 0x8A, 0x57, 160));
    painter.drawRoundedRect(mark.adjusted(0, 3, 0, -3), Width / 2, Width / 2);
  }

  QString linkAt(QPointF place) const {
    if (!page_) return {};
    // Undoes what paintEvent() does to the page: first the scroll, then the zoom.
    return page_->linkAt((place + QPointF(0, verticalScrollBar()->value())) / zoom());
  }

  void scrollBy(double distance) {
    rest_ += distance;
    // Three steps of 0.4 scroll by 0, 0 and 1 and leave 0.2. The cast cuts towards zero, so
    // scrolling back works alike.
    int whole = static_cast<int>(rest_);
    rest_ -= whole;
    verticalScrollBar()->setValue(verticalScrollBar()->value() + whole);
  }

  void coast() {
    constexpr double Step = 1.0 / 60, Friction = 0.95, Slowest = 0.02;
    // At a speed of 2 the first step goes 2 * 1000 / 60, about 33 units. Each step keeps 95% of
    // the speed, so after 90 steps, or 1.5 seconds, it falls below 0.02 and the timer ends.
    coasting_ = Clock::every(view_, Step, [this] {
      scrollBy(speed_ * Step * 1000);
      speed_ *= Friction;
      if (std::abs(speed_) < Slowest) Clock::stop(coasting_);
    });
  }

  void tell(Signal<> WebView::* signal) {
    if (!view_) return;
    // Keeps the view until dispatch() returns, even if a listener lets go of it.
    Ref<WebView> view(view_);
    (view.get()->*signal).dispatch();
  }

  WebView* view_;
  std::unique_ptr<Page> page_;
  double pressedAt_ = 0, lastY_ = 0, lastTime_ = 0;
  double speed_ = 0;  // in a millisecond
  double rest_ = 0;   // what is left of a scroll bar's whole steps
  bool dragging_ = false;
  Clock::Timer coasting_ = 0;
};

void WebView::setFetcher(Fetcher other) {
  fetcher() = std::move(other);
}

void WebView::setUp() {
  Object::setUp();
  area_ = new Area(this);
  Stage::get().sigResized.add(this, &WebView::place);
  NativeViews::sigChange.add(this, &WebView::place);
}

WebView::~WebView() {
  if (area_) area_->leave();
}

// Raising the turn drops the answers still under way. leave() empties area_, so the destructor
// doesn't do it again.
void WebView::dispose() {
  ++turn_;
  if (area_) area_->leave();
  Object::dispose();
}

void WebView::setViewPort(const QRectF& rect) {
  viewPort_ = rect;
  place();
}

void WebView::place() {
  if (!area_) return;
  QRect before = area_->geometry();
  area_->setGeometry(GameWindow::current()->toWindow(viewPort_));
  area_->setVisible(at_ >= 0 && !viewPort_.isEmpty() && !NativeViews::areHidden());
  // The text's width and the zoom may have changed with the geometry. Before the first page there
  // is nothing to lay out.
  if (area_->page() && area_->geometry() != before) layOut();
}

void WebView::loadURL(const QString& address) {
  visit({address, {}});
}

void WebView::loadString(const QString& text, const QString& mimeType) {
  // A type that isn't empty tells open() that the text is at hand. The history keeps it, so going
  // back to it fetches no page.
  visit({"about:blank", {.type = mimeType + "; charset=utf-8", .body = text.toUtf8()}});
}

void WebView::visit(Visit next) {
  // Drops what lies ahead: with three visits and at_ at 0, one stays and the new one becomes the
  // second. Before the first visit at_ is -1, which leaves an empty list.
  history_.resize(at_ + 1);
  history_.push_back(std::move(next));
  ++at_;
  open();
}

void WebView::reload() {
  if (at_ >= 0) go(0);
}
void WebView::historyBack() {
  if (isHistoryBackEnabled()) go(-1);
}
void WebView::historyForward() {
  if (isHistoryForwardEnabled()) go(1);
}

void WebView::go(int step) {
  // Callers make sure that the step stays within the history. at_ moves only afterwards, so a
  // visit that a listener stops leaves it as it was.
  if (!isAbout(history_[at_ + step].address)) return;
  at_ += step;
  open();
}

// Loading, stopping or disposing in a listener raises turn_, so an unchanged turn means going on.
// loading_ must be set before the dispatch, or a listener's stop() would return without doing
// anything.
bool WebView::isAbout(const QString& address) {
  int turn = ++turn_;
  loading_ = true;
  sigLocationChanging.dispatch(address);
  return turn == turn_;
}

void WebView::follow(const QString& link) {
  QUrl target = QUrl(location_).resolved(QUrl(link));
  QString address = target.toString(QUrl::FullyEncoded);
  // From page.html#a, a link to #b only scrolls: no signal, no visit, no fetch.
  if (target.hasFragment() && withoutFragment(address) == withoutFragment(location_)) {
    return area_->scrollTo(target.fragment());
  }
  if (isAbout(address)) visit({address, {}});
}

void WebView::stop() {
  if (!loading_) return;
  ++turn_;
  loading_ = false;
  sigComplete.dispatch();
}

void WebView::open() {
  if (!area_) return;
  ++turn_;
  loading_ = true;
  // Comes before location_ changes, since it may lay out the old page again, whose links are
  // resolved against its own address.
  place();
  const Visit& next = history_[at_];
  QString address = next.address;
  if (!next.given.type.isEmpty()) {
    location_ = address;
    // Shows a copy, since a listener called from show() may change history_ and with it what
    // `next` refers to.
    return show(WebReply(next.given));
  }
  // The fragment isn't asked for, but `address` keeps it for show() to scroll to. If the page was
  // found elsewhere, its relative links count from there.
  fetch(withoutFragment(address), [this, address](const WebReply& reply) {
    location_ = reply.location.isEmpty() ? address : reply.location;
    show(reply);
  });
}

void WebView::fetch(const QString& address, Answer answer) {
  fetcher()(address, [view = WeakRef<WebView>(this), turn = turn_,
                      answer = std::move(answer)](const WebReply& reply) {
    Ref<WebView> kept = view.lock();
    if (kept && kept->turn_ == turn) answer(reply);
  });
}

void WebView::show(const WebReply& reply) {
  int turn = turn_;
  page_ = reply;
  resources_.clear();
  wanted_.clear();
  resourceBytes_ = 0;
  if (!reply.error.isEmpty()) return fail(Error(Error::Kind::Network, reply.error));
  if (reply.type.startsWith("image/")) {
    // Stored under the address that resource() works out for this link, so the picture isn't
    // fetched twice.
    resources_[QUrl(location_).toString(QUrl::FullyEncoded)] = reply.body;
    page_ = {.type = "text/html",
             .body = "<img src=\"" + location_.toHtmlEscaped().toUtf8() + "\">"};
  }
  if (!layOut()) return fail(Error(Error::Kind::Data, "the page is too long"));
  area_->scrollTo(QUrl(location_).fragment());
  sigLocationChange.dispatch(location_);
  // A listener may have gone elsewhere, and finish() would then work on the wrong visit.
  if (turn == turn_) finish();
}

void WebView::fail(const Error& error) {
  page_ = {.type = "text/html; charset=utf-8", .body = FailurePage};
  wanted_.clear();
  // All is settled before sigError, so that a listener can load another page from it.
  loading_ = false;
  layOut();
  area_->scrollTo({});
  sigError.dispatch(error);
}

void WebView::finish() {
  QStringList wanted = std::exchange(wanted_, {});
  if (wanted.isEmpty()) {
    loading_ = false;
    return sigComplete.dispatch();
  }
  // Counts down from the full number, so answers that come inside fetch() can't end the round
  // early. `wanted` is local, as the last answer calls finish() again.
  auto missing = std::make_shared<qsizetype>(wanted.size());
  for (const QString& address : wanted) {
    fetch(address, [this, address, missing](const WebReply& reply) {
      if (reply.error.isEmpty() && resourceBytes_ + reply.body.size() <= MaxResourceBytes) {
        resources_[address] = reply.body;
        resourceBytes_ += reply.body.size();
      }
      if (--*missing > 0) return;
      // A style sheet that has come may call for more pictures, hence another round. Rounds end
      // because resource() wants each address just once for a page.
      layOut();
      finish();
    });
  }
}

bool WebView::layOut() {
  if (page_.body.size() > MaxReplyBytes) return false;
  auto sheet = [this](const QString& link) {
    return QString::fromUtf8(resource(link).left(TamePage::MaxSheetBytes));
  };
  auto tame = page_.type.startsWith("text/plain") ? TamePage::fromPlainText(decode(page_))
                                                  : TamePage::fromHtml(decode(page_), sheet);
  if (!tame) return false;
  QList<QImage> pictures;
  qint64 pixels = MaxPagePixels;
  for (const QString& link : tame->pictures) {
    // Each picture gets what the earlier ones left: one of 1024 by 1024 takes 1 of the 12 times
    // 2^20 pixels. A null image takes none.
    pictures << Pixels::decode(resource(link), pixels);
    pixels -= qint64(pictures.last().width()) * pictures.last().height();
  }
  area_->setPage(std::make_unique<Page>(tame->html, pictures));
  return true;
}

QByteArray WebView::resource(const QString& link) {
  if (link.startsWith("data:"))
    return QByteArray::fromBase64(link.section("base64,", 1).toLatin1());
  if (link.isEmpty()) return {};
  QString address = QUrl(location_).resolved(QUrl(link)).toString(QUrl::FullyEncoded);
  if (!resources_.contains(address)) {
    // The empty entry marks the address as asked for, so a failed fetch isn't tried again at the
    // next layout.
    resources_[address] = {};
    wanted_ << address;
  }
  return resources_[address];
}

QString WebView::title() const {
  return area_ && area_->page() ? area_->page()->metaInformation(QTextDocument::DocumentTitle)
                                : QString();
}

void WebView::assignFocus() {
  if (area_) area_->setFocus();
}

Ref<Pixels> WebView::picture() const {
  return area_ ? make<Pixels>(area_->grab().toImage()) : nullptr;
}
