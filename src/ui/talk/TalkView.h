#pragma once

#include "platform/time/Clock.h"
#include "ui/talk/TalkFukidashi.h"
#include "zel/display/MSprite.h"

/// The window in which a character talks. It types the text page by page (`TalkText` tells the
/// markup); a tap on the stage shows the rest of a page, and the next one turns it. After the last
/// page the window leaves its parent, and its owner disposes of it.
class TalkView : public MSprite {
 public:
  /// The balloon's upper left corner; it is kept on the screen, and its tail stays where it was
  /// meant to be. An `unclose` window waits for more text and can't be hurried; one without
  /// `autoRemove` stays for a choice. With an `autoModeTime`, pages turn after so many seconds and
  /// taps do nothing.
  TalkView(QString text, int x, int y, bool unclose = false, bool autoRemove = true,
           double autoModeTime = -1);

  /// Scrolls with that room from now on.
  template <class Room>
  void setRoomContainer(const Ref<Room>& room) {
    setX(room->x());
    room->sigSetX.add(this, [this](double x) { setX(x); });
  }

  /// Types on after the page that shows, once that is complete. Later pages are dropped.
  void addText(const QString& text, bool unclose = false, bool autoRemove = true);

  /// The last page of all that it was given is written.
  bool hasShownAll() const { return fukidashi_->isComplete() && texts_.empty() && toAppend_ == 0; }
  bool unclose() const { return fukidashi_->unclose; }
  void setUnclose(bool unclose) { fukidashi_->unclose = unclose; }
  const Ref<TalkFukidashi>& fukidashi() const { return fukidashi_; }

  /// Moves a balloon of that width onto the screen, while its tail stays with the speaker. `shift`
  /// is how far it stands from where it was meant to be.
  static void keepOnScreen(Node& balloon, double width, Node& tail, double& shift);

  Signal<> sigCompleteShow;  // at the end of each page
  Signal<const QString&> sigSetAction;

  /// Takes the balloon away; the empty window stays in its parent.
  void dispose() override;

 protected:
  void setUp() override;

 private:
  void onTap();
  void onPageComplete();
  void showNextPage();
  void append(const QString& text, bool unclose, bool autoRemove);
  void typeNextPage(bool onNewPage);

  QString firstText_;
  std::deque<TalkText::Page> texts_;  // yet to be shown
  TalkText::Cursor last_;
  Ref<TalkFukidashi> fukidashi_;
  double shift_ = 0;
  int toAppend_ = 0;  // texts that wait for the end of a page
  Clock::Timer pageTurn_ = 0;
};
