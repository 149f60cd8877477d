#include "ui/dialog/TamveloDialog.h"

#include "async/Futures.h"
#include "async/Tween.h"
#include "platform/display/Shape.h"
#include "platform/window/NativeViews.h"
#include "ui/InfomationWindow.h"
#include "ui/dialog/TamveloQuestionDialog.h"
#include "ui/dialog/TamveloWideDialog.h"
#include "ui/window/SceneBound.h"
#include "zel/core/Director.h"
#include "zel/native/NativeUi.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/util/StringUtil.h"

namespace {

/// A box with the dark pane behind it. While it is on the stage, only pointer events work.
class OpenBox : public ActorSprite {
 public:
  OpenBox(Ref<TamveloDialogView> box, bool darken) : box_(std::move(box)), darken_(darken) {}

  void close() {
    box_->btnOk->sigTouch.removeAll();
    box_->btnCancel->sigTouch.removeAll();
    removeFromParent();
    dispose();
  }

 protected:
  void setUp() override {
    ActorSprite::setUp();
    if (darken_) addDark();
    addChild(box_);
    setUpdateFunc([] { TouchGuard::insist(); });
  }
  void onAddedToStage() override {
    ActorSprite::onAddedToStage();
    TouchGuard::of(this)
        .aboveOthers()
        .enableMouseEvent(true)
        .enableStageTouchSignal(false)
        .enableTouchArea(false);
    NativeViews::hideAll();
    comeUp();
  }
  void onRemovedFromStage() override {
    NativeViews::showAll();
    TouchGuard::of(this).release();
    ActorSprite::onRemovedFromStage();
  }

 private:
  void addDark() {
    QRectF screen = ScreenResolutionUtil::getCoverRect();
    auto dark = addChild(make<Shape>());
    dark->fill(0, 0.7).rect(screen.x(), 0, screen.width(), screen.height());
    dark->setAlpha(0);
    Tween::to(dark.get(), 0.15, {.alpha = 1});
  }
  void comeUp() {
    constexpr double Small = 0.8;
    QSizeF size = box_->size();
    QPointF place((LayoutConst::SCREEN_WIDTH - size.width()) / 2,
                  (LayoutConst::SCREEN_HEIGHT - size.height()) / 2);
    box_->setPosition(place.x() + size.width() * (1 - Small) / 2,
                      place.y() + size.height() * (1 - Small) / 2);
    box_->setScale(Small);
    Tween::to(box_.get(), 0.2, {.x = place.x(), .y = place.y(), .scaleX = 1, .scaleY = 1},
              Ease::BackOut);
  }

  Ref<TamveloDialogView> box_;
  bool darken_;
};

Ref<OpenBox> open(const Ref<TamveloDialogView>& box, bool darken) {
  return Director::dialogLayerSprite()->addChild(make<OpenBox>(box, darken));
}

/// The pages of a long text, one after the other.
class Pages : public Object {
 public:
  Pages(QString title, QStringList lines, AlertOptions options)
      : title_(std::move(title)), lines_(std::move(lines)), options_(std::move(options)) {}

  void next() {
    if (lines_.isEmpty()) return closed_.complete();
    QString page;
    for (int i = 0; i < LinesOfPage && !lines_.isEmpty(); ++i) page += lines_.takeFirst() + '\n';
    TamveloDialog::showAlert(title_, page, options_).then(this, &Pages::next);
  }
  Future<> closed() const { return closed_.future(); }

 private:
  static constexpr int LinesOfPage = 9;

  QString title_;
  QStringList lines_;
  AlertOptions options_;
  Completer<> closed_;
};

/// A mark that may not begin a line takes the letter before it along to the next one.
QStringList linesOf(const QString& message, int columns) {
  static const QString closing = "。、！？」』）";
  QStringList lines;
  for (QStringView rest : QStringView(message).split('\n')) {
    while (!rest.isEmpty()) {
      qsizetype full = StringUtil::splitBySize(rest.left(columns + 2), columns).first().size();
      qsizetype end = full;
      while (end > 0 && end < rest.size() &&
             (closing.contains(rest[end]) || rest[end].isLowSurrogate()))
        --end;
      if (end == 0) end = full;
      lines << rest.left(end).toString();
      rest = rest.mid(end);
    }
  }
  return lines;
}

}  // namespace

Future<> TamveloDialog::showAlert(const QString& title, const QString& message,
                                  const AlertOptions& options) {
  if (InfomationWindow::isShowing()) {
    return NativeUi::showAlert(title, message, options.buttonLabel);
  }
  Ref<TamveloAlertDialog> box =
      options.wide
          ? make<TamveloWideDialog>(title, message, options.buttonLabel, options.alertText)
          : make<TamveloAlertDialog>(title, message, options.buttonLabel, options.alertText);
  auto opened = open(box, options.darken);
  Completer<> closed;
  box->btnOk->sigTouch.add(opened.get(), [opened = opened.get(), closed] {
    opened->close();
    closed.complete();
  });
  return closed.future();
}

Future<bool> TamveloDialog::showQuestionDialog(const QString& title, const QString& message,
                                               const QString& labelYes, const QString& labelNo,
                                               const QString& alertText) {
  if (InfomationWindow::isShowing()) {
    return NativeUi::showQuestionDialog(title, message, labelYes, labelNo);
  }
  auto box = make<TamveloQuestionDialog>(title, message, labelYes, labelNo, alertText);
  auto opened = open(box, /*darken=*/true);
  Completer<bool> answer;
  for (bool yes : {true, false}) {
    auto& button = yes ? box->btnOk : box->btnCancel;
    button->sigTouch.add(opened.get(), [opened = opened.get(), answer, yes] {
      opened->close();
      answer.complete(yes);
    });
  }
  return answer.future();
}

Future<bool> TamveloDialog::showQuestionOfScene(const QString& title, const QString& message) {
  const Ref<Container>& layer = Director::dialogLayerSprite();
  int before = layer->numChildren();
  Future<bool> answer = showQuestionDialog(title, message);
  if (layer->numChildren() > before) SceneBound::bind(layer->childAt(before).get());
  return answer;
}

Future<> TamveloDialog::showAllMessage(const QString& title, const QString& message,
                                       const AlertOptions& options) {
  auto pages = make<Pages>(title, linesOf(message, options.wide ? 52 : 42), options);
  pages->next();
  return pages->closed();
}

void TamveloDialog::dismissAll() {
  for (const Ref<Node>& node : std::vector(Director::dialogLayerSprite()->children())) {
    if (auto box = node.as<OpenBox>()) box->close();
  }
}
