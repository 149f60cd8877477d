#pragma once

#include "lumcomponents/core/IContainerUI.h"
#include "lumcomponents/core/LumMasking.h"
#include "platform/time/Clock.h"

class UIForm;

/// The tag "pages": each child element is a page, and one shows at a time.
///
///     pages->goToPage(2, UIPages::SLIDE_LEFT);
///     pages->sigChangeComplete().add(this, &SettingScene::showButtons);
///
/// A slide takes 160 ms, and changes that are asked for meanwhile are ignored.
class UIPages : public LumMasking, public IContainerUI {
 public:
  enum Slide : unsigned char {
    INSTANT,
    SLIDE_LEFT,
    SLIDE_RIGHT,
    SLIDE_LEFT_OVER,   // the new page comes over the old one, which gives way a little
    SLIDE_RIGHT_OVER,  // the old page uncovers the new one
    SLIDE_UP,          // the page covers the present one, until it is sent away with `SLIDE_DOWN`
    SLIDE_DOWN,
    DRAWER_UP,  // the same for its top alone
    DRAWER_DOWN,
  };
  /// By its word in a layout, such as "leftOver". Any other word is instant.
  static Slide slideOf(const QString& word);

  static constexpr auto STARTING = "changeStarting";  // on the stage
  static constexpr auto CHANGE = "change", COMPLETE = "changeComplete";
  static inline double DRAWER_HEIGHT = 220;

  using LumMasking::LumMasking;

  /// An index that names no page is logged and ignored.
  virtual void goToPage(int index, Slide transition = INSTANT);
  /// By the id of the page's content. False when there is no such page.
  bool goToPageId(const QString& id, Slide transition = INSTANT);
  virtual void nextPage(Slide transition = INSTANT);
  virtual void previousPage(Slide transition = INSTANT);
  Signal<NamedEvent&>& sigChangeComplete() { return sigEvent(COMPLETE); }

  /// The page that shows, or is coming.
  int pageNumber() const { return page_; }
  virtual void setPageNumber(int index) { goToPage(index); }
  int numPages() const { return static_cast<int>(pages_.size()); }
  /// The page beneath one that came up.
  int pageUnder() const { return savedPage_; }
  bool isSliding() const { return Clock::isRunning(timer_); }
  /// The content with that id, or null.
  Ref<Node> pageId(const QString& id) const;

  virtual void attachPages(std::vector<Ref<Container>> pages, bool alt = false);
  void setDrawerHeight(double height);

  void layout(const Attributes& attributes) override;
  Node* findView(const QString& id, int row, int group) const override;
  std::vector<Ref<Container>> pages() override { return pages_; }
  const LayoutXml& xml() const override { return xml_; }
  void clear() override;
  void destructor() override;

 protected:
  static constexpr int STEPS = 4;
  static constexpr double SLIDE_INTERVAL = 0.04;
  static constexpr double UNDER = 0.2;  // how far the lower page of a slide-over moves

  void setUp() override;
  bool liesBeneathSiblings() const override { return true; }

  /// What the pages are put into.
  virtual Container* pageHolder() { return this; }
  virtual void setInitialPage();
  virtual void addPadding(const QString& tag, Attributes& attributes) const;
  virtual void doTransition(Slide transition);
  virtual void drawShade();
  /// The page goes to its origin, or that far down.
  void startSlide(std::optional<double> distanceY = {});
  virtual void slide();
  virtual void slideComplete();
  void removeLastPage();

  static bool upTransition(Slide slide) { return slide == SLIDE_UP || slide == DRAWER_UP; }
  static bool downTransition(Slide slide) { return slide == SLIDE_DOWN || slide == DRAWER_DOWN; }
  static bool isSimpleTransition(Slide s) { return !upTransition(s) && !downTransition(s); }
  /// The share of the way that is done after that share of the time.
  double easing(double t) const;

  std::vector<Ref<Container>> pages_;
  int page_ = 0, lastPageIndex_ = 0, savedPage_ = 0;
  Ref<Container> thisPage_, lastPage_, drawer_;

 private:
  int indexOfId(const QString& id) const;
  void takeSlot(const Attributes& slot);
  Attributes slotOfPage(const LayoutXml& content) const;
  void turnTo(int index, Slide transition);
  double drawerY() const { return attributes_.height - drawerHeight_; }

  Slide transition_ = INSTANT;
  bool over_ = false;
  QPointF distance_;  // that this page goes in the whole slide
  int step_ = 0;
  Clock::Timer timer_ = 0;
  double drawerHeight_ = DRAWER_HEIGHT;
  Ref<Shape> shade_;
  std::optional<Attributes> pendingLayout_;
};
