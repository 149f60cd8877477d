#pragma once

#include "platform/display/Container.h"

/// A panel of the framework's own. It grows out of its centre when it opens and shrinks back into
/// it when it closes, once. Its texts and buttons show only while it stands still.
class Window : public Container {
 public:
  Window(double width, double height, QString title, QString art)
      : width_(width), height_(height), title_(std::move(title)), art_(std::move(art)) {}

  Signal<Window*> sigCompleteOpen, sigCompleteClose;

  void open(double seconds = 0);
  /// Nothing happens while it is still opening.
  void close(double seconds = 0);

 protected:
  static constexpr double HEADER_HEIGHT = 96;

  void setUp() override;
  void insert(Ref<Node> child, int index) override;
  void onRemovedFromStage() override;

 private:
  enum class State : std::uint8_t { Built, Opening, Open, Closing, Closed };

  void showTexts(bool show);
  void completeOpen();
  void completeClose();
  void uncoverNativeViews();

  double width_, height_;
  QString title_, art_;
  std::vector<Ref<Node>> texts_;
  State state_ = State::Built;
  bool coversNativeViews_ = false;
};
