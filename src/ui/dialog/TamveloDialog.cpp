/*
 * Opens message boxes and returns futures for the answers. An alert goes to the device's own box
 * while an InfomationWindow shows, otherwise to an equal alert already in the dialog layer,
 * otherwise to a new OpenBox whose button closes it and completes the future. A long text is first
 * cut into lines by linesOf; Pages then shows them as a chain of alerts, each opened when the one
 * before it completes.
 */
#include "ui/dialog/TamveloDialog.h"

#include "async/Futures.h"
#include "ui/InfomationWindow.h"
#include "ui/dialog/OpenBox.h"
#include "ui/dialog/TamveloQuestionDialog.h"
#include "ui/dialog/TamveloWideDialog.h"
#include "zel/core/Director.h"
#include "zel/native/NativeUi.h"
#include "zel/util/StringUtil.h"

namespace {

/// The pages of a long text, one after the other.
class Pages : public Object {
 public:
  Pages(QString title, QStringList lines, AlertOptions options)
      : title_(std::move(title)), lines_(std::move(lines)), options_(std::move(options)) {}

  void next() {
    // Reached after the last page is closed, and at once for a text without lines, which opens no
    // box.
    if (lines_.isEmpty()) return closed_.complete();
    QString page;
    // Twenty lines make pages of 9, 9 and 2.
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
      // Moves the break back while the next line would begin with a closing mark or the second
      // half of a surrogate pair. With end at 42 and "。" at index 42, end becomes 41, and the
      // letter at 41 opens the next line together with its mark.
      while (end > 0 && end < rest.size() &&
             (closing.contains(rest[end]) || rest[end].isLowSurrogate()))
        --end;
      // Nothing but such marks back to the start: the line is cut at its full length after all, as
      // with end at 0 the rest would never get shorter.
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
  // Only title, message and button label reach the device's box; the other options have no effect
  // there.
  if (InfomationWindow::isShowing()) {
    return NativeUi::showAlert(title, message, options.buttonLabel);
  }
  for (const Ref<Node>& node : Director::dialogLayerSprite()->children()) {
    auto open = node.as<OpenBox>();
    // Null for boxes of another kind, such as questions, which are passed over.
    auto alert = open ? open->box().as<TamveloAlertDialog>() : nullptr;
    if (alert && alert->says(title, message, options)) return alert->closed.future();
  }
  Ref<TamveloAlertDialog> box = options.wide ? make<TamveloWideDialog>(title, message, options)
                                             : make<TamveloAlertDialog>(title, message, options);
  auto opened = OpenBox::open(box, options.darken);
  if (options.ofScene) Director::frontScene()->takeAlong(opened.get());
  box->btnOk->sigTouch.add(opened.get(), [opened = opened.get(), closed = box->closed] {
    // Closing comes first, so that what waits on the future, such as the next page, runs after
    // this box was told to go.
    opened->close();
    closed.complete();
  });
  return box->closed.future();
}

Future<bool> TamveloDialog::showQuestionDialog(const QString& title, const QString& message,
                                               const QString& labelYes, const QString& labelNo,
                                               const QString& alertText) {
  if (InfomationWindow::isShowing()) {
    return NativeUi::showQuestionDialog(title, message, labelYes, labelNo);
  }
  return OpenBox::open(make<TamveloQuestionDialog>(title, message, labelYes, labelNo, alertText))
      ->answer();
}

Future<bool> TamveloDialog::showQuestionOfScene(const QString& title, const QString& message,
                                                const QString& labelYes, const QString& labelNo) {
  const Ref<Container>& layer = Director::dialogLayerSprite();
  int before = layer->numChildren();
  Future<bool> answer = showQuestionDialog(title, message, labelYes, labelNo);
  // The device's box adds no child, and then there is nothing to tie to the scene. With two boxes
  // open before, the new one is the child at index 2.
  if (layer->numChildren() > before)
    Director::frontScene()->takeAlong(layer->childAt(before).get());
  return answer;
}

Future<> TamveloDialog::showAllMessage(const QString& title, const QString& message,
                                       const AlertOptions& options) {
  auto pages = make<Pages>(title, linesOf(message, options.wide ? 52 : 42), options);
  pages->next();
  return pages->closed();
}

void TamveloDialog::dismissAll() {
  // Runs over a copy, since closing a box may change the layer's list of children during the loop.
  // The completer of an alert is left alone here; only its button completes it.
  for (const Ref<Node>& node : std::vector(Director::dialogLayerSprite()->children())) {
    if (auto box = node.as<OpenBox>()) box->close();
  }
}
