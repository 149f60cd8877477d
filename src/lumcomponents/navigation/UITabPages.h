#pragma once

#include "lumcomponents/container/UIPages.h"
#include "lumcomponents/navigation/UITabButton.h"

/// The tag "tabPages": pages over a bar with one tab for each. `setPageNumber` and a tap move the
/// selected tab along; `goToPage` and its kin turn the page alone.
///
///     <tabPages>
///       <data size="320DPI"><tab label="おへや" image="room"/><tab label="みせ"
///       hdpi="shop"/></data> …
///
/// The first `data` whose size isn't below the screen's gives the tabs their captions and icons.
/// `alt="true"` makes the tabs tiny.
class UITabPages : public UIPages {
 public:
  using UIPages::UIPages;

  /// For each tab a caption, or a record with "label" and with "image" or pictures by density, from
  /// "ldpi" to "xxhdpi".
  void setData(const ValueList& tabs);
  void setXmlData(const LayoutXml& xml);
  void setTab(int index, const QString& label, const Ref<Node>& picture = nullptr);
  /// Null when there is no such tab.
  Ref<UITabButton> button(int index) const;

  void setPageNumber(int index) override;
  /// The tabs are made anew. With `alt` the bar ends at the bottom edge.
  void attachPages(std::vector<Ref<Container>> pages, bool alt = false) override;
  void setColour(unsigned colour);
  void drawTabButtonBackground();

  const Attributes& attributes() const override { return whole_; }
  void layout(const Attributes& attributes) override;
  void doLayout() { layout(Attributes(whole_)); }
  void destructor() override;

 protected:
  void setUp() override;

 private:
  void makeTabButtons();
  void selectTab(int index);
  double barHeight() const;
  double pagesHeight() const;
  QString iconFor(const Value& record);

  Attributes whole_;  // with the bar
  Ref<LumSprite> bar_;
  std::vector<Ref<UITabButton>> tabs_;
  WeakRef<UITabButton> pressed_;
  unsigned colour_ = 0;
  bool endsAtEdge_ = false, pixelSnapping_ = false;
};
