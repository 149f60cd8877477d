#pragma once

#include <QImage>
#include <QWidget>

#include "platform/display/Renderer.h"
#include "platform/stage/Events.h"

class Stage;

/// The window that shows the stage and takes the mouse, touches and keys for it. Native views, such
/// as text inputs, lie over it as its children.
class GameWindow : public QWidget {
 public:
  explicit GameWindow(QSize size);
  ~GameWindow() override;

  /// The size in which such a window opens where there is so much room for it and its frame:
  /// smaller if need be, but in its own shape.
  static QSize fitted(QSize size, QSize room);

  /// The program's window, or null.
  static GameWindow* current();

  /// A phone's navigation bar at the right edge; the stage gets what it leaves.
  void showSystemBar(bool visible);

  /// Draws what has changed since the last time.
  void present();
  /// What one would see now, native views included.
  QImage picture();
  /// From stage units to the window's own.
  QRect toWindow(const QRectF& stageRect) const;
  double unitsPerStageUnit() const;

 protected:
  void paintEvent(QPaintEvent* event) override;
  void resizeEvent(QResizeEvent* event) override;
  void closeEvent(QCloseEvent* event) override;
  void changeEvent(QEvent* event) override;
  void showEvent(QShowEvent* event) override;
  void hideEvent(QHideEvent* event) override;
  bool event(QEvent* event) override;

 private:
  void measure();  // for the stage
  QPointF toStage(QPointF place) const;
  /// When the event happened, on the game's clock. Timers that were due before it run first.
  double timeOf(quint64 stamp);
  void mouse(class QMouseEvent& event, TouchEvent::Phase phase);
  void key(class QKeyEvent& event);
  bool isRepeated(const QKeyEvent& event);
  void updateActive();

  Renderer renderer_;
  QImage back_;
  QWidget* systemBar_ = nullptr;  // a child
  double stampOffset_;
  bool held_ = false;
  quint64 backLifted_ = 0;  // when it last was
};
