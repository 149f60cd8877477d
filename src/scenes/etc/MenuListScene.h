#pragma once

#include "zel/core/Scene.h"

class UIList;

/// A page of the Other menu that is one scrolling list under a title. The toolkit has one layout at
/// a time, so when another screen has taken it, the list is built again where it was left.
class MenuListScene : public Scene {
 public:
  ~MenuListScene() override;

 protected:
  struct Row {
    QString label;
    std::function<void()> open;  // none for a row that only says something
    QString date;                // small, at the right; for lists without arrows
  };
  enum class Look : std::uint8_t { Arrows, Dates };

  explicit MenuListScene(QString title, Look look = Look::Arrows);

  virtual std::vector<Row> rows() = 0;
  virtual bool hasCloseButton() const { return true; }
  /// The rows may be others when the page comes back.
  void rebuildOnReturn() { isStale_ = true; }
  /// Off while a window lies over the list.
  void setListEnabled(bool enabled);

  void initialize() override;
  void finalize() override;

 private:
  void showList();
  void onClick();

  QString title_;
  Look look_;
  std::vector<Row> rows_;
  Ref<Container> uiContainer_;
  Ref<UIList> list_;
  double lastScrollPosition_ = 0;
  bool isStale_ = false;
};
