#pragma once

#include "zel/core/Scene.h"

class UIList;
class UIPages;

/// A screen for developers that is a list of labels, or several side by side. The toolkit has one
/// layout at a time, so the lists are built anew when the screen comes back from another one's.
class DevelopmentListScene : public Scene {
 public:
  ~DevelopmentListScene() override;

 protected:
  struct Row {
    QString label;
    std::function<void()> open;  // may be none
    ValueMap fields;             // for the further labels of an own `rowLayout`
  };
  using Rows = std::vector<Row>;

  static constexpr QRectF MainArea{0, 0, LayoutConst::MAIN_SCREEN_WIDTH,
                                   LayoutConst::SCREEN_HEIGHT};
  static constexpr QRectF UnderBar = MainArea.adjusted(0, LayoutConst::SCENE_BAR_HEIGHT, 0, 0);

  /// One page for each id.
  explicit DevelopmentListScene(QRectF area = MainArea, QStringList listIds = {"list"});

  /// The lists are new and empty, and the first one shows.
  virtual void fillLists() = 0;
  virtual QString rowLayout() const;
  virtual int rowGap() const { return 24; }

  void fill(int page, Rows rows);
  /// With the same row at both ends.
  static Rows framed(const Row& frame, Rows rows);
  static Row backRow();
  int page() const;
  void goToPage(int page, bool slide = true);
  /// Also if nobody has taken the toolkit meanwhile.
  void rebuildOnReturn() { isStale_ = true; }
  /// "デバッグ" and a close button, for lists that stand `UnderBar`.
  void addDebugBar();

  void initialize() override;
  void finalize() override;

 private:
  bool hasLists() const;
  void buildLists();
  void onClick(int clicked);

  const QRectF area_;
  const QStringList listIds_;
  Ref<Container> uiContainer_;
  Ref<UIPages> pages_;
  std::vector<Ref<UIList>> lists_;
  std::vector<Rows> rows_;
  bool isStale_ = false;
};
